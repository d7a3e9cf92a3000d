/*
 * Turns a nav mesh into a graph of triangle sides and connects two points to it for each search.
 * `Create` must run first, because it fixes the number of nodes. `InitSearch` then changes only
 * the links of the start and the end, so the graph can be reused.
 */
#include "map/navigation/AdjacencyMatrix.h"

#include <algorithm>

#include "map/navigation/MathUtils.h"

namespace Qelt::Navigation {

void AdjacencyMatrix::Create(const NavMesh& mesh) {
    // Nodes have the same numbers as edges. With 5 edges, nodes 0 to 4 are sides, 5 is the start
    // and 6 is the end.
    head.assign(mesh.edgeCount + 2, {});
    const auto add = [&](int edge, int from, int to, int nextEdge) {
        head[edge].aIndex = from;
        head[edge].bIndex = to;
        head[edge].center = MathUtils::CalMidCoord(mesh.Vert(from), mesh.Vert(to));
        Link(edge, nextEdge);
    };
    // Each side is linked to the next one, which connects all three pairs. A side shared by two
    // triangles is written twice with the same centre and collects the links of both.
    for (const Triangle& triangle : mesh.triangles) {
        add(triangle.aEdgeIndex, triangle.aIndex, triangle.bIndex, triangle.bEdgeIndex);
        add(triangle.bEdgeIndex, triangle.bIndex, triangle.cIndex, triangle.cEdgeIndex);
        add(triangle.cEdgeIndex, triangle.cIndex, triangle.aIndex, triangle.aEdgeIndex);
    }
}

void AdjacencyMatrix::InitSearch(Vector3 start, const Triangle& startTriangle, Vector3 end,
                                 const Triangle& endTriangle) {
    ResetMatrix();
    PlaceIn(StartNode(), start, startTriangle);
    PlaceIn(EndNode(), end, endTriangle);
}

void AdjacencyMatrix::ResetMatrix() {
    for (const int node : {StartNode(), EndNode()}) {
        // The node's own links tell which sides link back to it, so they are cleared only after
        // this loop.
        for (const Node& link : head[node].edges) RemoveEdge(link.nodeIndex, node);
        head[node].edges.clear();
    }
}

void AdjacencyMatrix::RemoveEdge(int i, int j) {
    std::vector<Node>& links = head[i].edges;
    if (const auto link = std::ranges::find(links, j, &Node::nodeIndex); link != links.end()) links.erase(link);
}

void AdjacencyMatrix::Link(int i, int j) {
    AddEdge(i, j, 0);
    AddEdge(j, i, 0);
}

void AdjacencyMatrix::PlaceIn(int node, Vector3 point, const Triangle& triangle) {
    head[node].center = point;
    head[node].pos = point.XZ();
    for (const int edge : {triangle.aEdgeIndex, triangle.bEdgeIndex, triangle.cEdgeIndex}) Link(node, edge);
}

}  // namespace Qelt::Navigation
