#pragma once

#include <array>
#include <span>
#include <vector>

#include "engine/graphics/pipeline/DrawList.h"
#include "engine/maths/Bounds.h"

/// Vertices, and sub-meshes with the indices of triangles or lines. Triangles are visible from both sides.
class Mesh : public Asset {
public:
    struct SubMesh {
        std::vector<uint32_t> indices;
        Topology topology = Topology::Triangles;
    };

    using Triangle = std::array<Vector3, 3>;

    static Ref<Mesh> Create(std::string name);

    /// Replaces the vertices, and removes all sub-meshes and normals.
    void SetVertices(std::vector<Vertex> vertices);
    /// `subMesh` is the index of an existing sub-mesh. To add a new sub-mesh, pass the current number of sub-meshes.
    /// Logs an error and changes nothing if `subMesh` is higher, if an index has no vertex, or if the last triangle or
    /// line is incomplete.
    void SetIndices(std::vector<uint32_t> indices, Topology topology = Topology::Triangles, size_t subMesh = 0);
    /// Computes normals from the triangles, whose corners are clockwise when seen from the front. Meshes without
    /// normals are not lit.
    void ComputeNormals();

    std::span<const Vertex> Vertices() const { return vertices_; }
    std::span<const Vector3> Normals() const { return normals_; }
    std::span<const SubMesh> SubMeshes() const { return subMeshes_; }
    std::vector<Triangle> Triangles() const;
    const Bounds& LocalBounds() const { return bounds_; }
    /// Increases with every change.
    int Revision() const { return revision_; }

private:
    std::vector<Vertex> vertices_;
    std::vector<Vector3> normals_;
    std::vector<SubMesh> subMeshes_;
    Bounds bounds_;
    int revision_ = 0;
};
