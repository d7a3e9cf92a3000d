#pragma once

#include "map/navigation/NavMesh.h"

namespace Qelt::Navigation {

struct QuadTreeConfig {
    /// A node with more triangles than this is split, except on the last level.
    static constexpr size_t MAX_OBJECTS = 64;
    static constexpr int MAX_LEVELS = 8;
};

struct QuadTreeNode {
    int idx = 0;
    int level = 0;
    Rect bounds;
    /// The indices of the node's four children. Empty if the node has not been split.
    std::vector<int> subIdx;
    /// All triangles of a node that has not been split. After a split, only those that do not fit into a child.
    std::vector<int> objects;
};

/// Finds the triangles of a nav mesh that may contain a point.
class QuadTree {
public:
    /// The first node is the root.
    std::vector<QuadTreeNode> nodes;

    void Create(const NavMesh& mesh, const Rect& rect);
    void Insert(const NavMesh& mesh, int nodeIndex, const Triangle& triangle);
    /// Appends the triangles of the node. Then does the same with each child that contains the point. Several children
    /// contain a point on their common edge.
    void Retrieve(int nodeIndex, std::vector<int>& candidates, Vector3 point) const;

    /// Returns the first child that completely contains the triangle, or -1. The triangle may touch the child's border.
    int GetIndex(const NavMesh& mesh, const QuadTreeNode& node, const Triangle& triangle) const;
    /// Returns the first child that contains the point, or -1. A point on the child's border is inside.
    int GetIndex(const QuadTreeNode& node, Vector3 point) const;

private:
    void Split(int nodeIndex);
};

}  // namespace Qelt::Navigation
