/*
 * Sorts the triangles of a mesh, and optionally its vertices, into two quad trees over the same
 * area. A query first selects nodes by a bounding rectangle and then tests the exact shape against
 * the triangles in them. The trees store indices, and the triangle tests read the positions
 * through `vertices_`, which is only a view of the caller's array. That array must therefore stay
 * in place and unchanged while the tree is in use.
 */
#include "map/obstacles/TriangleQuadTree.h"

#include "map/geometry/Boxes.h"

namespace Qelt::Map {
namespace {

// The side is the diameter: a radius of 3 around (10, 10) gives a square from 7 to 13 on both
// axes.
Rect SquareRoundCircle(Vector2 center, float radius) { return Utils::RectAround(center, Vector2::One() * 2 * radius); }

/// Searches a node and its children. Considers only the first vertex within the radius in each node, so `found` may not
/// be the nearest vertex. Ignores vertices that are not nearer than `nearest`.
void FindHitVertex(const QuadTreeNode<VertexInfo>& node, Vector3 center, float radius, float nearest,
                   std::optional<VertexInfo>& found) {
    // Skips the whole branch if the node does not meet the square around the circle.
    if (!node.IsIntersected(SquareRoundCircle(center.XZ(), radius))) return;
    const auto distanceOf = [&](const VertexInfo& vertex) { return Distance(vertex.position, center); };
    const auto offer = std::ranges::find_if(
        node.objects, [&](float distance) { return distance <= radius; }, distanceOf);
    if (offer != node.objects.end() && distanceOf(*offer) < nearest) {
        found = *offer;
        nearest = distanceOf(*offer);
    }
    for (const auto& child : node.children) {
        if (child) FindHitVertex(*child, center, radius, nearest, found);
    }
}

}  // namespace

void TriangleQuadTree::Create(Vector2 mapSize, std::span<const Vector3> vertices, std::span<const int> indices,
                              int maxDepth, bool addVertex) {
    vertices_ = vertices;
    // `emplace` replaces trees from an earlier call, so `Create` can be used again for another
    // mesh.
    triangles_.emplace(Rect::FromMinSize({}, mapSize));
    points_.emplace(triangles_->bounds());
    // Incomplete triangles at the end are ignored: seven indices give two triangles, because 6 + 2
    // is not less than 7.
    for (size_t first = 0; !vertices.empty() && first + 2 < indices.size(); first += 3) {
        const Triangle triangle{indices[first], indices[first + 1], indices[first + 2]};
        // `Contains` excludes the edges at the quadrant's maximum x and maximum z. A triangle that touches one of these
        // edges stays in the parent node.
        triangles_->Add(triangle, maxDepth, [&](const Rect& quadrant) {
            return std::ranges::all_of(triangle, [&](int index) { return quadrant.Contains(vertices[index].XZ()); });
        });
    }
    // Without `addVertex`, `points_` remains an empty root node, so `GetHitVertex` still works but
    // finds nothing. A vertex is added with a rectangle of size zero at its position.
    for (int index = 0; addVertex && index < std::ssize(vertices); ++index)
        points_->Add({vertices[index], index}, maxDepth, Rect::FromMinSize(vertices[index].XZ(), {}));
}

bool TriangleQuadTree::IsTriangleIntersectedWithCircle(float centerX, float centerZ, float radius) const {
    const Vector2 center{centerX, centerZ};
    return triangles_ && triangles_->AnyFromTop(SquareRoundCircle(center, radius), [&](const Triangle& triangle) {
        // Passes the corners in reverse, which turns a clockwise triangle into a counterclockwise
        // one.
        return Utils::TriangleCircleIntersection2D(center, radius,
                                                   {Corner(triangle, 2), Corner(triangle, 1), Corner(triangle, 0)});
    });
}

bool TriangleQuadTree::IsTriangleIntersectedWithConvexPolygon(Polygon convexPolygon, const Rect& bounds) const {
    // `bounds` only selects the nodes to search. It must enclose the polygon, or triangles that
    // the polygon hits may be missed.
    return triangles_ && triangles_->AnyFromTop(bounds, [&](const Triangle& triangle) {
        const std::array corners{vertices_[triangle[2]], vertices_[triangle[1]], vertices_[triangle[0]]};
        return ConvexPolygonCollisionCheck::ConvexPolygonHit2D(corners, convexPolygon);
    });
}

bool TriangleQuadTree::IsTriangleIntersectedWithRectangle(float minX, float minZ, float maxX, float maxZ) const {
    return triangles_ &&
           triangles_->AnyFromTop(Rect::FromMinMax({minX, minZ}, {maxX, maxZ}), [&](const Triangle& triangle) {
               return Touches(triangle, {minX, minZ}, {maxX, maxZ});
           });
}

std::vector<TriangleQuadTree::Triangle> TriangleQuadTree::GetIntersectedTriangles(float minX, float minZ, float maxX,
                                                                                  float maxZ) const {
    std::vector<Triangle> touched;
    if (!triangles_) return touched;
    triangles_->AnyFromTop(Rect::FromMinMax({minX, minZ}, {maxX, maxZ}), [&](const Triangle& triangle) {
        if (Touches(triangle, {minX, minZ}, {maxX, maxZ})) touched.push_back(triangle);
        // Reports no match even after storing a triangle, so that the search continues and
        // collects the rest.
        return false;
    });
    return touched;
}

std::optional<VertexInfo> TriangleQuadTree::GetHitVertex(float centerX, float centerZ, float radius) const {
    std::optional<VertexInfo> found;
    // The distance is measured in three dimensions from a center at height 0. A vertex 3 away on
    // the ground and 4 high is at a distance of 5, so a radius of 4 does not reach it.
    if (points_) FindHitVertex(*points_, {centerX, 0, centerZ}, radius, Maths::kInfinity, found);
    return found;
}

bool TriangleQuadTree::Touches(const Triangle& triangle, Vector2 least, Vector2 greatest) const {
    return Utils::TriangleRectangleIntersection2D(least, greatest, Corner(triangle, 0), Corner(triangle, 1),
                                                  Corner(triangle, 2));
}

}  // namespace Qelt::Map
