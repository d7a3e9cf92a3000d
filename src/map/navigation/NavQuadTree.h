#pragma once

#include "map/navigation/NavMesh.h"

namespace Qelt::Navigation {

struct QuadTreeConfig {
    /// A node with more triangles than this splits, unless it is of the last level.
    static constexpr size_t MAX_OBJECTS = 64;
    static constexpr int MAX_LEVELS = 8;
};

struct QuadTreeNode {
    int idx = 0;
    int level = 0;
    Rect bounds;
    /// Four, or none.
    std::vector<int> subIdx;
    /// The triangles that fit no child.
    std::vector<int> objects;
};

/// Tells which triangles of a nav mesh may hold a point.
class QuadTree {
public:
    /// The root is the first.
    std::vector<QuadTreeNode> nodes;

    void Create(const NavMesh& mesh, const Rect& rect);
    void Insert(const NavMesh& mesh, int nodeIndex, const Triangle& triangle);
    /// Appends the triangles of the node and of the chain of nodes below it that holds the point.
    void Retrieve(int nodeIndex, std::vector<int>& candidates, Vector3 point) const;

    /// The first child that holds the triangle whole, edges included, or -1.
    int GetIndex(const NavMesh& mesh, const QuadTreeNode& node, const Triangle& triangle) const;
    /// The first child that holds the point, edges included, or -1.
    int GetIndex(const QuadTreeNode& node, Vector3 point) const;

private:
    void Split(int nodeIndex);
};

}  // namespace Qelt::Navigation
