#pragma once

#include "map/navigation/NavMesh.h"

namespace Qelt::Navigation {

/// A link to another node of an `AdjacencyMatrix`.
struct Node {
    int nodeIndex = 0;
    /// The distance between the two nodes' `pos`. Computed when a path search follows the link.
    float cost = 0;
};

/// A node of an `AdjacencyMatrix`.
struct NodeList {
    /// The vertices of the triangle side that the node represents. -1 for the start and the end of a search.
    int aIndex = -1;
    int bIndex = -1;
    Vector3 center;
    /// The point where a path crosses the triangle side. Computed when a path search reaches the node. For the start
    /// node and the end node, the position of the node itself.
    Vector2 pos;
    std::vector<Node> edges;
};

/// The graph for path searches. The last two nodes are the start and the end of the latest search. Each other node is a
/// side of a triangle of the nav mesh. Two sides are linked if they belong to the same triangle.
class AdjacencyMatrix {
public:
    std::vector<NodeList> head;

    void Create(const NavMesh& mesh);
    int nodeCnt() const { return static_cast<int>(head.size()); }
    int StartNode() const { return nodeCnt() - 2; }
    int EndNode() const { return nodeCnt() - 1; }

    /// Links the start and the end with the sides of their triangles. Removes the links of the previous search.
    void InitSearch(Vector3 start, const Triangle& startTriangle, Vector3 end, const Triangle& endTriangle);
    /// Removes the links of the start and the end.
    void ResetMatrix();

    /// Adds a link from i to j, but not from j to i.
    void AddEdge(int i, int j, float cost) { head[i].edges.push_back({j, cost}); }
    /// Removes the link from i to j, but not the link from j to i.
    void RemoveEdge(int i, int j);

    static bool IsAdjacency(const Triangle& a, const Triangle& b) { return NavMesh::CommonVecCnt(a, b) == 2; }

private:
    void Link(int i, int j);
    void PlaceIn(int node, Vector3 point, const Triangle& triangle);
};

}  // namespace Qelt::Navigation
