#include "engine/graphics/MeshRenderer.h"

#include "engine/graphics/Camera.h"
#include "engine/scene/SceneObject.h"

REGISTER_TYPE(MeshRenderer);

namespace {

void Illuminate(std::span<Vertex> vertices, std::span<const Vector3> normals, const Matrix4& toWorld,
                const Lighting& lighting) {
    const Matrix4 normalToWorld = toWorld.Inverse().Transposed();
    for (size_t i = 0; i < normals.size(); ++i) {
        const Color light = lighting.On(normalToWorld.TransformVector(normals[i]).Normalized());
        vertices[i].color = (vertices[i].color.ToColor() * light).ToColor32();
    }
}

}  // namespace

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

void MeshRenderer::Draw(const Camera&, DrawList& list) {
    if (const Inputs inputs = CurrentInputs(); inputs != inputs_) {
        inputs_ = inputs;
        Place();
    }
    list.Append(placed_);
}

MeshRenderer::Inputs MeshRenderer::CurrentInputs() const {
    Inputs inputs{mesh, mesh->Revision(), Owner().PlacementVersion(), StateWith(nullptr)};
    if (Material::ShaderOf(SharedMaterial()).Source().lit) inputs.lighting = DirectionalLight::Current();
    return inputs;
}

void MeshRenderer::Place() {
    placed_.Clear();
    const Matrix4& toWorld = Owner().LocalToWorld();
    const std::span<Vertex> vertices = placed_.AddVertices(mesh->Vertices(), toWorld);
    if (inputs_.lighting) Illuminate(vertices, mesh->Normals(), toWorld, *inputs_.lighting);
    DrawState state = inputs_.state;
    for (const Mesh::SubMesh& subMesh : mesh->SubMeshes()) {
        state.topology = subMesh.topology;
        placed_.AddIndices(state, subMesh.indices);
    }
}
