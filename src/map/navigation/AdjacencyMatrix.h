#pragma once

#include "map/navigation/NavMesh.h"

namespace Qelt::Navigation {

/// A link of an `AdjacencyMatrix`, to another of its nodes.
struct Node {
    int nodeIndex = 0;
    /// What the latest search that went this way found it to cost.
    float cost = 0;
};

/// A node of an `AdjacencyMatrix`.
struct NodeList {
    /// The vertices of the edge that the node stands for; -1 for the start and the end of a search.
    int aIndex = -1;
    int bIndex = -1;
    Vector3 center;
    /// Where the latest search that reached it would cross it.
    Vector2 pos;
    std::vector<Node> edges;
};

/// The graph in which paths are searched. Its nodes are the edges of a nav mesh, linked where they share a triangle;
/// two more stand for the start and the end of the present search.
class AdjacencyMatrix {
public:
    std::vector<NodeList> head;

    void Create(const NavMesh& mesh);
    int nodeCnt() const { return static_cast<int>(head.size()); }
    int StartNode() const { return nodeCnt() - 2; }
    int EndNode() const { return nodeCnt() - 1; }

    /// Links each point with the edges of its triangle, in place of those of the search before.
    void InitSearch(Vector3 start, const Triangle& startTriangle, Vector3 end, const Triangle& endTriangle);
    /// Unlinks the start and the end.
    void ResetMatrix();

    /// Links one way, from i to j.
    void AddEdge(int i, int j, float cost) { head[i].edges.push_back({j, cost}); }
    /// Unlinks one way, from i to j.
    void RemoveEdge(int i, int j);

    static bool IsAdjacency(const Triangle& a, const Triangle& b) { return NavMesh::CommonVecCnt(a, b) == 2; }

private:
    void Link(int i, int j);
    void PlaceIn(int node, Vector3 point, const Triangle& triangle);
};

}  // namespace Qelt::Navigation
