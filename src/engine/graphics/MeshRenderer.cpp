/*
 * Converts a mesh to world space before drawing and adds its vertices to the draw list once,
 * followed by the indices of each sub-mesh. The converted vertices are kept between draws.
 */
#include "engine/graphics/MeshRenderer.h"

#include "engine/graphics/Camera.h"
#include "engine/scene/SceneObject.h"

REGISTER_TYPE(MeshRenderer);

void MeshRenderer::Describe(Fields& fields) {
    Renderer::Describe(fields);
    fields.Field("mesh", &MeshRenderer::mesh);
}

Bounds MeshRenderer::WorldBounds() const {
    return (mesh ? mesh->LocalBounds() : Bounds()).Transformed(Owner().LocalToWorld());
}

std::optional<DrawOrder> MeshRenderer::OrderFor(const Camera& camera) {
    if (!mesh) return std::nullopt;
    const Bounds bounds = WorldBounds();
    const std::optional<DrawOrder> order = OrderAt(bounds.center, camera);
    return order && camera.MaySee(bounds) ? order : std::nullopt;
}

// Needs a mesh. OrderFor gives no order without one.
void MeshRenderer::Draw(const Camera&, DrawList& list) { DrawSubMeshes(mesh->SubMeshes(), SharedMaterial(), list); }

void MeshRenderer::DrawWithMaterial(size_t index, const Camera&, DrawList& list) {
    if (mesh->SubMeshes().empty()) return;
    // With 3 sub-meshes and 2 materials, index 0 draws sub-mesh 0 and index 1 draws 1 and 2. With
    // 2 sub-meshes and 4 materials, indices 1 to 3 all draw sub-mesh 1.
    const auto rest = mesh->SubMeshes().subspan(std::min(index, mesh->SubMeshes().size() - 1));
    DrawSubMeshes(index + 1 == MaterialCount() ? rest : rest.first(1), SharedMaterial(index), list);
}

void MeshRenderer::DrawSubMeshes(std::span<const Mesh::SubMesh> subMeshes, Ref<Material> material, DrawList& list) {
    // A change to the mesh's vertices shows only if it also changes the revision.
    if (const Inputs inputs{mesh, mesh->Revision(), Owner().PlacementVersion()}; inputs != inputs_) {
        inputs_ = inputs;
        worldVertices_.Clear();
        worldVertices_.AddVertices(mesh->Vertices(), Owner().LocalToWorld());
        worldVertices_.AddNormals(mesh->Normals(), Owner().LocalToWorld());
    }
    list.Append(worldVertices_);
    // StateWith fills in the first material, so the one for this index must replace it.
    DrawState state = StateWith(nullptr);
    state.material = material;
    for (const Mesh::SubMesh& subMesh : subMeshes) {
        state.topology = subMesh.topology;
        list.AddIndices(state, subMesh.indices);
    }
}
