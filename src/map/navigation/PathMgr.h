#pragma once

#include "engine/object/Asset.h"
#include "map/navigation/AdjacencyMatrix.h"
#include "map/navigation/NavQuadTree.h"

namespace Qelt::Navigation {

/// Finds ways over a nav mesh, one at a time. As a settings asset it stores the mesh alone:
///
///     {"type": "PathMgr", "fields": {"mesh": {"vertices": [[0, 0, 0], ...], "triangles": [0, 1, 2, ...]}}}
class PathMgr final : public Asset {
public:
    static void Describe(Fields& fields);

    // For the timing test: how many triangles were offered for points, and how many of them were tried.
    static inline int64_t CheckCount = 0;
    static inline int64_t FindCount = 0;

    PathMgr() = default;
    explicit PathMgr(NavMesh mesh) : mesh_(std::move(mesh)) {}

    const NavMesh& mesh() const { return mesh_; }
    const AdjacencyMatrix& adjacencyMatrix() const { return graph_; }
    const QuadTree& quadTree() const { return tree_; }
    /// Builds the graph and the tree, unless it has them.
    void Prepare();

    /// The corners of a way that stays on the mesh, from `start` to `end`; empty if there is none. A node is valued
    /// only when it is first reached, so the way is good and not always the shortest.
    std::vector<Vector3> FindPath(Vector3 start, Vector3 end);
    /// The first triangle that holds the point, or null.
    const Triangle* GetIndex(Vector3 point);

private:
    struct Visit {
        /// The rest holds only if this is the present search's number, so no search resets more than it touches.
        uint64_t search = 0;
        int pre = -1;
        float gDist = 0;
    };

    struct Waiting {
        float fDist;
        int node;
    };

    /// The edge of a triangle as one sees it who walks through it.
    struct Portal {
        Vector3 left;
        Vector3 right;
    };

    bool Search();
    void Expand(int node);
    void Push(Waiting waiting);
    int Pop();

    std::vector<Portal> PortalsOfTheWay(const Triangle& first) const;
    Portal GetLeftRightPoint(Vector3 selfCenter, const NodeList& edge) const;
    static std::vector<Vector3> CreatPathPoint(Vector3 start, std::span<const Portal> portals);

    NavMesh mesh_;
    AdjacencyMatrix graph_;
    QuadTree tree_;

    uint64_t search_ = 0;
    std::vector<Visit> visits_;
    /// The least `fDist` is the first; the children of k are 2k + 1 and 2k + 2.
    std::vector<Waiting> heap_;
    std::vector<int> candidates_;
};

}  // namespace Qelt::Navigation
