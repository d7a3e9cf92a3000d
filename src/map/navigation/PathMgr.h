#pragma once

#include "engine/object/Asset.h"
#include "map/navigation/AdjacencyMatrix.h"
#include "map/navigation/NavQuadTree.h"

namespace Qelt::Navigation {

/// Finds paths on a nav mesh. As an asset, it stores only the mesh:
///
///     {"type": "PathMgr", "fields": {"mesh": {"vertices": [[0, 0, 0], ...], "triangles": [0, 1, 2, ...]}}}
class PathMgr final : public Asset {
public:
    static void Describe(Fields& fields);

    /// Counts the triangles that the quad tree found, for `NavigationMgr::TestPathMgr`.
    static inline int64_t CheckCount = 0;
    /// Counts the triangles that were tested, for `NavigationMgr::TestPathMgr`.
    static inline int64_t FindCount = 0;

    PathMgr() = default;
    explicit PathMgr(NavMesh mesh) : mesh_(std::move(mesh)) {}

    const NavMesh& mesh() const { return mesh_; }
    const AdjacencyMatrix& adjacencyMatrix() const { return graph_; }
    const QuadTree& quadTree() const { return tree_; }
    /// Creates the graph and the quad tree if they do not exist yet.
    void Prepare();

    /// Returns the corners of a path on the mesh from `start` to `end`, or nothing if there is no path. The path may
    /// not be the shortest, because the search keeps the first way that it finds to each node.
    std::vector<Vector3> FindPath(Vector3 start, Vector3 end);
    /// Returns a triangle that contains the point, or null.
    const Triangle* GetIndex(Vector3 point);

private:
    struct Visit {
        /// The number of the last search that reached the node. The other fields are valid only for that search, so
        /// they need no reset.
        uint64_t search = 0;
        int pre = -1;
        float gDist = 0;
    };

    struct OpenNode {
        float fDist;
        int node;
    };

    /// The left and the right end of an edge that the path crosses, as seen in the walking direction. In the last
    /// portal of a path, `left` and `right` are the path's end point.
    struct Portal {
        Vector3 left;
        Vector3 right;
    };

    bool Search();
    void Expand(int node);
    void Push(OpenNode node);
    int Pop();

    std::vector<Portal> GetPortals(const Triangle& first) const;
    Portal GetLeftRightPoint(Vector3 selfCenter, const NodeList& edge) const;
    static std::vector<Vector3> CreatPathPoint(Vector3 start, std::span<const Portal> portals);

    NavMesh mesh_;
    AdjacencyMatrix graph_;
    QuadTree tree_;

    uint64_t search_ = 0;
    std::vector<Visit> visits_;
    /// A binary heap with the smallest `fDist` first. The children of k are 2k + 1 and 2k + 2.
    std::vector<OpenNode> heap_;
    std::vector<int> candidates_;
};

}  // namespace Qelt::Navigation
