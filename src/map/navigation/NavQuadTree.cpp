/*
 * Sorts triangles into nested rectangles, so that a point has to be tested against only some of
 * them. `Insert` moves a triangle down to the deepest node that holds it whole, and splits nodes
 * that become too full. `Retrieve` collects candidates along the way down, which may not contain
 * the point.
 */
#include "map/navigation/NavQuadTree.h"

#include <utility>

#include "map/navigation/MathUtils.h"

namespace Qelt::Navigation {

void QuadTree::Create(const NavMesh& mesh, const Rect& rect) {
    nodes = {{.bounds = rect}};
    // A triangle that reaches beyond `rect` fits into no child, so it stays in the root, where
    // `Retrieve` still finds it.
    for (const Triangle& triangle : mesh.triangles) Insert(mesh, 0, triangle);
}

void QuadTree::Insert(const NavMesh& mesh, int nodeIndex, const Triangle& triangle) {
    if (const int child = GetIndex(mesh, nodes[nodeIndex], triangle); child >= 0) return Insert(mesh, child, triangle);
    QuadTreeNode& node = nodes[nodeIndex];
    node.objects.push_back(triangle.index);
    if (!node.subIdx.empty() || node.objects.size() <= QuadTreeConfig::MAX_OBJECTS ||
        node.level >= QuadTreeConfig::MAX_LEVELS)
        return;
    // Splitting appends to `nodes`, which can move its elements, so `node` must not be used after
    // this call.
    Split(nodeIndex);
    // The list is emptied first, because `Insert` puts triangles that fit into no child back into
    // it.
    for (const int held : std::exchange(nodes[nodeIndex].objects, {})) Insert(mesh, nodeIndex, mesh.Tria(held));
}

void QuadTree::Split(int nodeIndex) {
    const Rect bounds = nodes[nodeIndex].bounds;
    const Vector2 half = bounds.Size() / 2;
    // For bounds from 0 to 100, the children start at (50, 0), (0, 0), (0, 50) and (50, 50). This
    // order decides which child `GetIndex` returns for a point on a common edge.
    for (const Vector2 corner : {Vector2{half.x, 0}, Vector2{0, 0}, Vector2{0, half.y}, half}) {
        const int child = static_cast<int>(nodes.size());
        nodes.push_back({child, nodes[nodeIndex].level + 1, Rect::FromMinSize(bounds.Min() + corner, half)});
        nodes[nodeIndex].subIdx.push_back(child);
    }
}

void QuadTree::Retrieve(int nodeIndex, std::vector<int>& candidates, Vector3 point) const {
    const QuadTreeNode& node = nodes[nodeIndex];
    candidates.insert(candidates.end(), node.objects.begin(), node.objects.end());
    for (const int child : node.subIdx) {
        if (MathUtils::PointInRect(nodes[child].bounds, point)) Retrieve(child, candidates, point);
    }
}

int QuadTree::GetIndex(const NavMesh& mesh, const QuadTreeNode& node, const Triangle& triangle) const {
    for (const int child : node.subIdx) {
        if (mesh.IntersectPointCount(triangle, nodes[child].bounds) == 3) return child;
    }
    return -1;
}

int QuadTree::GetIndex(const QuadTreeNode& node, Vector3 point) const {
    for (const int child : node.subIdx) {
        if (MathUtils::PointInRect(nodes[child].bounds, point)) return child;
    }
    return -1;
}

}  // namespace Qelt::Navigation
