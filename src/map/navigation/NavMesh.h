#pragma once

#include <span>
#include <vector>

#include "base/Describe.h"
#include "base/Result.h"
#include "engine/maths/Rect.h"
#include "engine/maths/Vector3.h"

namespace Qelt::Navigation {

struct Triangle {
    /// The index in `NavMesh::triangles`.
    int index = 0;
    // Vertex indices.
    int aIndex = 0, bIndex = 0, cIndex = 0;
    // Edge a is between the vertices a and b, edge b between b and c, edge c between c and a.
    int aEdgeIndex = 0, bEdgeIndex = 0, cEdgeIndex = 0;
};

/// Walkable triangles with numbered edges. Path searches ignore the heights of the vertices.
struct NavMesh {
    /// `indices` has three vertex indices for each triangle. Fails if an index has no vertex, the last triangle is
    /// incomplete, a vertex is not finite, or there are too many vertices.
    static Result<NavMesh> Create(std::vector<Vector3> vertices, std::span<const int> indices);

    std::vector<Vector3> vertices;
    std::vector<Triangle> triangles;
    int edgeCount = 0;

    Vector3 Vert(int index) const { return vertices[index]; }
    const Triangle& Tria(int index) const { return triangles[index]; }
    /// Returns three vertex indices for each triangle.
    std::vector<int> Indices() const;
    /// Works for both winding orders. A point on an edge is inside.
    bool PointIn(const Triangle& triangle, Vector3 point) const;
    /// Returns how many vertices of the triangle are in the rectangle.
    int IntersectPointCount(const Triangle& triangle, const Rect& rect) const;

    static bool CommonVec(const Triangle& triangle, int vertexIndex) {
        return triangle.aIndex == vertexIndex || triangle.bIndex == vertexIndex || triangle.cIndex == vertexIndex;
    }
    static int CommonVecCnt(const Triangle& a, const Triangle& b) {
        return CommonVec(b, a.aIndex) + CommonVec(b, a.bIndex) + CommonVec(b, a.cIndex);
    }
};

}  // namespace Qelt::Navigation

/// A nav mesh in JSON: {"vertices": [[x, y, z], ...], "triangles": [a, b, c, ...]}
template <>
struct FieldCodec<Qelt::Navigation::NavMesh> {
    static void Read(Qelt::Navigation::NavMesh& mesh, const Json& json, FieldReader& reader);
    static Json Write(const Qelt::Navigation::NavMesh& mesh);
};
