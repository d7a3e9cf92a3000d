#pragma once

#include <array>
#include <span>
#include <vector>

#include "engine/graphics/pipeline/DrawList.h"
#include "engine/maths/Bounds.h"

/// Vertices, and sub-meshes that join them into triangles or lines. Both sides of a triangle are drawn.
class Mesh : public Asset {
public:
    struct SubMesh {
        std::vector<uint32_t> indices;
        Topology topology = Topology::Triangles;
    };

    using Triangle = std::array<Vector3, 3>;

    static Ref<Mesh> Create(std::string name);

    /// Starts anew: the sub-meshes and normals of the former vertices are dropped.
    void SetVertices(std::vector<Vertex> vertices);
    /// Sub-meshes are numbered from 0 without gaps. A gap, an index without a vertex or an unfinished triangle or
    /// line is logged and changes nothing.
    void SetIndices(std::vector<uint32_t> indices, Topology topology = Topology::Triangles, size_t subMesh = 0);
    /// From the triangles, whose front is where their corners run clockwise. Only meshes with normals are lit.
    void ComputeNormals();

    std::span<const Vertex> Vertices() const { return vertices_; }
    std::span<const Vector3> Normals() const { return normals_; }
    std::span<const SubMesh> SubMeshes() const { return subMeshes_; }
    /// The corners of the triangles of all sub-meshes.
    std::vector<Triangle> Triangles() const;
    const Bounds& LocalBounds() const { return bounds_; }
    /// Rises with every change.
    int Revision() const { return revision_; }

private:
    std::vector<Vertex> vertices_;
    std::vector<Vector3> normals_;
    std::vector<SubMesh> subMeshes_;
    Bounds bounds_;
    int revision_ = 0;
};
