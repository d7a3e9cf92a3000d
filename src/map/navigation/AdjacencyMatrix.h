#pragma once

#include "map/navigation/NavMesh.h"

namespace Qelt::Navigation {

/// A link to another node of an `AdjacencyMatrix`.
struct Node {
    int nodeIndex = 0;
    /// The cost of this link in the last search that used it.
    float cost = 0;
};

/// A node of an `AdjacencyMatrix`.
struct NodeList {
    /// The vertices of the edge that the node represents. -1 for the start and the end of a search.
    int aIndex = -1;
    int bIndex = -1;
    Vector3 center;
    /// The point where the last search that reached this node crossed the edge.
    Vector2 pos;
    std::vector<Node> edges;
};

/// The graph for path searches. Its nodes are the edges of a nav mesh, linked if they belong to the same triangle. Two
/// more nodes are the start and the end of the present search.
class AdjacencyMatrix {
public:
    std::vector<NodeList> head;

    void Create(const NavMesh& mesh);
    int nodeCnt() const { return static_cast<int>(head.size()); }
    int StartNode() const { return nodeCnt() - 2; }
    int EndNode() const { return nodeCnt() - 1; }

    /// Links each of the two points with the edges of its triangle. Removes the links of the previous search.
    void InitSearch(Vector3 start, const Triangle& startTriangle, Vector3 end, const Triangle& endTriangle);
    /// Removes the links of the start and the end.
    void ResetMatrix();

    /// Adds a link from i to j, but not back.
    void AddEdge(int i, int j, float cost) { head[i].edges.push_back({j, cost}); }
    /// Removes the link from i to j, but not the link back.
    void RemoveEdge(int i, int j);

    static bool IsAdjacency(const Triangle& a, const Triangle& b) { return NavMesh::CommonVecCnt(a, b) == 2; }

private:
    void Link(int i, int j);
    void PlaceIn(int node, Vector3 point, const Triangle& triangle);
};

}  // namespace Qelt::Navigation
