#pragma once

#include <span>
#include <vector>

#include "base/Describe.h"
#include "base/Result.h"
#include "engine/maths/Rect.h"
#include "engine/maths/Vector3.h"

namespace Qelt::Navigation {

struct Triangle {
    /// Its place in the mesh's list.
    int index = 0;
    // Of vertices.
    int aIndex = 0, bIndex = 0, cIndex = 0;
    // Edge a joins the vertices a and b, edge b joins b and c, and edge c joins c and a.
    int aEdgeIndex = 0, bEdgeIndex = 0, cEdgeIndex = 0;
};

/// Triangles that can be walked on, with their edges numbered. Heights are carried along and play no part.
struct NavMesh {
    /// Fails for an index that names no vertex, an unfinished triangle, a vertex that is nowhere, or too many.
    static Result<NavMesh> Create(std::vector<Vector3> vertices, std::span<const int> indices);

    std::vector<Vector3> vertices;
    std::vector<Triangle> triangles;
    int edgeCount = 0;

    Vector3 Vert(int index) const { return vertices[index]; }
    const Triangle& Tria(int index) const { return triangles[index]; }
    /// Three for each triangle.
    std::vector<int> Indices() const;
    /// Either winding will do, and the border belongs to the triangle.
    bool PointIn(const Triangle& triangle, Vector3 point) const;
    /// How many of the triangle's corners lie in the rectangle.
    int IntersectPointCount(const Triangle& triangle, const Rect& rect) const;

    static bool CommonVec(const Triangle& triangle, int vertexIndex) {
        return triangle.aIndex == vertexIndex || triangle.bIndex == vertexIndex || triangle.cIndex == vertexIndex;
    }
    static int CommonVecCnt(const Triangle& a, const Triangle& b) {
        return CommonVec(b, a.aIndex) + CommonVec(b, a.bIndex) + CommonVec(b, a.cIndex);
    }
};

}  // namespace Qelt::Navigation

/// {"vertices": [[x, y, z], ...], "triangles": [a, b, c, ...]}
template <>
struct FieldCodec<Qelt::Navigation::NavMesh> {
    static void Read(Qelt::Navigation::NavMesh& mesh, const Json& json, FieldReader& reader);
    static Json Write(const Qelt::Navigation::NavMesh& mesh);
};
