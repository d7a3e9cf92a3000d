#pragma once

#include <optional>

#include "map/geometry/QuadTreeNode.h"
#include "map/obstacles/Polygons.h"

namespace Qelt::Map {

struct VertexInfo {
    Vector3 position;
    int index = 0;
};

/// Finds the triangles of a mesh on the ground that touch a shape. Empty before `Create`.
class TriangleQuadTree {
public:
    /// Vertex indices.
    using Triangle = std::array<int, 3>;
    using TriangleQuadTreeNode = QuadTreeNode<Triangle>;

    /// Covers the area from the origin to `mapSize`. Queries outside this area find nothing, even if there are
    /// triangles. The vertices must outlive the tree, and all indices must be valid. If `addVertex` is false,
    /// `GetHitVertex` finds nothing.
    void Create(Vector2 mapSize, std::span<const Vector3> vertices, std::span<const int> indices, int maxDepth,
                bool addVertex);
    void Reset() { *this = TriangleQuadTree(); }

    std::span<const Vector3> vertices() const { return vertices_; }
    const TriangleQuadTreeNode* rootNode() const { return triangles_ ? &*triangles_ : nullptr; }

    /// The triangles must be clockwise as seen from above. If they are not, the result may be false although the circle
    /// intersects a triangle.
    bool IsTriangleIntersectedWithCircle(float centerX, float centerZ, float radius) const;
    bool IsTriangleIntersectedWithConvexPolygon(Polygon convexPolygon, const Rect& bounds) const;
    bool IsTriangleIntersectedWithRectangle(float minX, float minZ, float maxX, float maxZ) const;
    std::vector<Triangle> GetIntersectedTriangles(float minX, float minZ, float maxX, float maxZ) const;
    /// Returns a vertex within the radius, not necessarily the nearest.
    std::optional<VertexInfo> GetHitVertex(float centerX, float centerZ, float radius) const;

    /// Points on an edge are inside.
    static bool Contains(float minX, float minY, float width, float height, float x, float y) {
        return minX <= x && x <= minX + width && minY <= y && y <= minY + height;
    }

private:
    Vector2 Corner(const Triangle& triangle, int corner) const { return vertices_[triangle[corner]].XZ(); }
    bool Touches(const Triangle& triangle, Vector2 least, Vector2 greatest) const;

    std::span<const Vector3> vertices_;
    std::optional<TriangleQuadTreeNode> triangles_;
    std::optional<QuadTreeNode<VertexInfo>> points_;
};

}  // namespace Qelt::Map
