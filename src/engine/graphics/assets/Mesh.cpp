/*
 * Holds the vertices and index lists of a mesh and derives bounds, normals and triangles from
 * them. The order of calls matters: SetVertices comes first, since it drops the sub-meshes, then
 * SetIndices, then ComputeNormals. SetIndices admits only whole triangles or lines with existing
 * vertices, and the loops below rely on this instead of checking again.
 */
#include "engine/graphics/assets/Mesh.h"

#include <algorithm>

#include "base/Format.h"
#include "base/Log.h"

Ref<Mesh> Mesh::Create(std::string name) {
    const Ref<Mesh> mesh = Asset::Create<Mesh>();
    mesh->SetName(std::move(name));
    return mesh;
}

void Mesh::SetVertices(std::vector<Vertex> vertices) {
    vertices_ = std::move(vertices);
    normals_.clear();
    subMeshes_.clear();
    // Starts at the first vertex rather than at the origin, which would otherwise always be
    // included: vertices at x = 5 and x = 7 give 5 to 7, not 0 to 7.
    bounds_ = {vertices_.empty() ? Vector3() : vertices_.front().position};
    for (const Vertex& vertex : vertices_) bounds_.Include(vertex.position);
    ++revision_;
}

// Existing normals are left as they are, so call ComputeNormals again after changing the triangles
// of a lit mesh.
void Mesh::SetIndices(std::vector<uint32_t> indices, Topology topology, size_t subMesh) {
    const size_t corners = topology == Topology::Lines ? 2 : 3;
    const bool inRange = std::ranges::all_of(indices, [&](uint32_t index) { return index < vertices_.size(); });
    if (!inRange || indices.size() % corners != 0 || subMesh > subMeshes_.size()) {
        Log::Error(Format("Invalid indices for sub-mesh {0} of the mesh \"{1}\"; they are ignored", subMesh, Name()));
        return;
    }
    if (subMesh == subMeshes_.size()) subMeshes_.emplace_back();
    subMeshes_[subMesh] = {std::move(indices), topology};
    ++revision_;
}

void Mesh::ComputeNormals() {
    // Starts from zero so that repeated calls don't add up.
    normals_.assign(vertices_.size(), {});
    for (const auto& [indices, topology] : subMeshes_) {
        for (size_t i = 0; topology == Topology::Triangles && i < indices.size(); i += 3) {
            const auto corner = [&](size_t offset) { return vertices_[indices[i + offset]].position; };
            // The length of the cross product is twice the triangle's area, so large triangles
            // count more in the sum at a shared vertex. It is normalised only after all triangles
            // were added.
            const Vector3 facing = Cross(corner(1) - corner(0), corner(2) - corner(0));
            for (const uint32_t index : std::span(indices).subspan(i, 3)) normals_[index] += facing;
        }
    }
    for (Vector3& normal : normals_) normal = normal.Normalized();
    ++revision_;
}

// Returns copies of the corner positions in the order of the sub-meshes; sub-meshes of lines are
// skipped.
std::vector<Mesh::Triangle> Mesh::Triangles() const {
    std::vector<Triangle> triangles;
    for (const auto& [indices, topology] : subMeshes_) {
        for (size_t i = 0; topology == Topology::Triangles && i < indices.size(); i += 3) {
            const auto corner = [&](size_t offset) { return vertices_[indices[i + offset]].position; };
            triangles.push_back({corner(0), corner(1), corner(2)});
        }
    }
    return triangles;
}
