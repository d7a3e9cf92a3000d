/*
 * Checks path finding on meshes drawn as text, where a dot is a walkable square and a # a hole.
 * MeshOf turns a drawing into a NavMesh for a PathMgr, and the corners from FindPath are compared
 * with exact points or, in a random maze, sampled along their legs by StaysOnMesh. Other tests
 * look up points on edges, count QuadTree nodes around a split and load JSON assets, which must be
 * in assets before ShipAssets runs.
 */
#include <gmock/gmock.h>

#include <random>

#include "engine/scene/SceneObject.h"
#include "map/navigation/MathUtils.h"
#include "map/navigation/NavigationMgr.h"
#include "tests/support/map/MapTest.h"

namespace Qelt::Navigation {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

/// Creates squares of size 10, each of two triangles, for the dots in the drawing. The last row is at z = 0.
NavMesh MeshOf(const std::vector<std::string>& drawing, Vector3 origin = {}) {
    const int columns = static_cast<int>(drawing[0].size()), rows = static_cast<int>(drawing.size());
    std::vector<Vector3> vertices;
    std::vector<int> indices;
    for (int row = 0; row <= rows; ++row) {
        for (int column = 0; column <= columns; ++column) {
            // Vertices are numbered row by row, so b is the neighbour of a one row further in z.
            // With 5 columns a row has 6 vertices, and vertex 0 has b = 6.
            const int a = static_cast<int>(vertices.size()), b = a + columns + 1;
            vertices.push_back(origin + Vector3{column * 10.f, 0, row * 10.f});
            // The last column and the last row of vertices start no square. The drawing begins
            // with the highest z, so of 3 rows, row 0 reads drawing[2].
            if (row < rows && column < columns && drawing[rows - 1 - row][column] == '.')
                indices.insert(indices.end(), {a, b, b + 1, a, a + 1, b + 1});  // One of each winding.
        }
    }
    return *NavMesh::Create(vertices, indices);
}

/// A point on an edge may be outside the mesh because of rounding, so points near it are tested too.
bool StaysOnMesh(PathMgr& paths, const std::vector<Vector3>& corners) {
    const auto isOnMesh = [&](Vector3 point) {
        return std::ranges::any_of(std::array<Vector3, 4>{{{1, 0, 1}, {1, 0, -1}, {-1, 0, 1}, {-1, 0, -1}}},
                                   [&](Vector3 aside) { return paths.GetIndex(point + aside * 0.01f) != nullptr; });
    };
    for (size_t leg = 1; leg < corners.size(); ++leg) {
        const float length = Distance(corners[leg - 1], corners[leg]);
        // The step is a fortieth of the leg but at least 1: 10 units give 10 samples, 200 units
        // give 40. A leg of length zero gives none, so walked / length does not divide by zero.
        for (float walked = 0; walked < length; walked += std::max(length / 40, 1.f)) {
            if (!isOnMesh(corners[leg - 1] + (corners[leg] - corners[leg - 1]) * (walked / length))) return false;
        }
    }
    return true;
}

class PathFindingTest : public Map::MapTest {};

TEST_F(PathFindingTest, APathTurnsOnlyAtCornersOfTheMesh) {
    PathMgr paths(MeshOf({"...#.",  //
                          ".#.#.",  //
                          ".#..#"}));
    const auto way = [&](Vector2 from, Vector2 to) { return paths.FindPath({from.x, 0, from.y}, {to.x, 0, to.y}); };
    const auto at = [](float x, float z) { return Vector3{x, 0, z}; };
    EXPECT_THAT(way({1, 5}, {2, 8}), ElementsAre(at(1, 5), at(2, 8))) << "one triangle";
    EXPECT_THAT(way({5, 2}, {5, 28}), ElementsAre(at(5, 2), at(5, 28))) << "a corridor";
    // The path leaves the left column at (10, 20) and the top row at (20, 20), then passes under
    // the wall of the fourth column at (30, 10).
    EXPECT_THAT(way({5, 2}, {38, 5}), ElementsAre(at(5, 2), at(10, 20), at(20, 20), at(30, 10), at(38, 5)));
    EXPECT_THAT(way({10, 20}, {22, 2}), ElementsAre(at(10, 20), at(20, 20), at(22, 2))) << "from a vertex";
    // The part with the target touches the rest at the vertex (40, 10), and a shared vertex is no
    // way through.
    EXPECT_THAT(way({5, 2}, {45, 25}), IsEmpty()) << "the mesh is not connected";
    EXPECT_THAT(way({5, 2}, {15, 5}), IsEmpty()) << "off the mesh";
    EXPECT_THAT(way({5, 2}, {NAN, 5}), IsEmpty());

    const AdjacencyMatrix& graph = paths.adjacencyMatrix();
    // Seven searches have used this graph, so links kept from an earlier one would raise the
    // count.
    int linksToEnds = 0;
    for (const NodeList& node : graph.head)
        linksToEnds +=
            std::ranges::count_if(node.edges, [&](Node link) { return link.nodeIndex >= graph.StartNode(); });
    EXPECT_EQ(linksToEnds, 6) << "only the links of the last search are left";
}

TEST_F(PathFindingTest, AThousandPathsThroughAMazeFarFromTheOriginStayOnTheMesh) {
    std::mt19937 chance(5);
    std::vector<std::string> maze(24, std::string(24, '.'));
    for (int wall = 0; wall < 150; ++wall) maze[chance() % 24][chance() % 24] = '#';
    // Floats near 6900 are about 0.0005 apart, so rounding matters here, while the 0.01 in
    // StaysOnMesh is still well above it.
    const Vector3 origin{6900, 0, 6900};
    PathMgr paths(MeshOf(maze, origin));
    // Many of these points are on edges and vertices.
    const auto anywhere = [&] { return origin + Vector3{chance() % 96 * 2.5f, 0, chance() % 96 * 2.5f}; };

    for (int found = 0; found < 1000;) {
        // The offsets are multiples of 2.5 up to 237.5 in a maze 240 wide. Points in walls or in
        // separate parts give an empty path and are drawn again.
        const Vector3 start = anywhere(), end = anywhere();
        const std::vector<Vector3> corners = paths.FindPath(start, end);
        if (corners.empty()) continue;
        ++found;
        ASSERT_EQ(corners.front(), start);
        ASSERT_EQ(corners.back(), end);
        ASSERT_TRUE(StaysOnMesh(paths, corners)) << testing::PrintToString(corners);
    }
}

TEST_F(PathFindingTest, PointsOnTheBordersOfAllNodesAreFound) {
    // Squares in the pattern of a chessboard touch only at their corners, so most edges belong to one triangle.
    std::vector<std::string> board(16, std::string(16, '.'));
    for (int cell = 0; cell < 256; ++cell) {
        if ((cell / 16 + cell % 16) % 2 == 0) board[cell / 16][cell % 16] = '#';
    }
    PathMgr paths(MeshOf(board));
    // Each point is the middle of an edge between a dot and a hole, so just one triangle can
    // contain it.
    for (float x = 5; x < 160; x += 10) {
        for (float z = 10; z < 160; z += 10) EXPECT_TRUE(paths.GetIndex({x, 0, z})) << x << ", " << z;
    }
}

TEST_F(PathFindingTest, TheTreeSplitsAtTheSixtyFifthTriangle) {
    // The braces mean 33 rows of one dot, which makes 66 triangles.
    NavMesh mesh = MeshOf({33, "."});
    // The larger number comes first so that resize just cuts triangles off; growing again would
    // add blank ones. Five nodes are the root and its four children.
    for (const auto& [triangles, nodes] : {std::pair{65, 5}, {64, 1}}) {
        mesh.triangles.resize(triangles);
        QuadTree tree;
        tree.Create(mesh, {0, 0, 20, 330});
        EXPECT_EQ(tree.nodes.size(), nodes);
    }
}

TEST_F(PathFindingTest, AValidAssetIsLoadedAndShownAndAnInvalidOneRejected) {
    const auto stored = [](std::string vertices, std::string triangles) {
        return R"({"type": "PathMgr", "fields": {"mesh": {"vertices": [)" + vertices + R"(], "triangles": [)" +
               triangles + "]}}}";
    };
    const std::string three = "[0, 0, 0], [0, 0, 7200], [7200, 0, 0]";
    std::string tooMany = three;
    // Together with the first three this makes kVertexLimit vertices, so the limit itself is
    // already too many.
    for (int vertex = 3; vertex < MathUtils::kVertexLimit; ++vertex) tooMany += ", [0, 0, 0]";
    assets["Assets/Sound.asset"] = stored(three, "0, 1, 2");
    assets["Assets/WrongIndex.asset"] = stored(three, "0, 1, 3");
    assets["Assets/TooMany.asset"] = stored(tooMany, "0, 1, 2");
    assets["Assets/Res/Map/DebugMesh.mat"] = "{}";
    ShipAssets();

    for (const std::string name : {"WrongIndex", "TooMany", "Missing"})
        EXPECT_FALSE(NavigationMgr::GetPathMgr("Assets/" + name + ".asset", true)) << name;
    EXPECT_EQ(log.Count("GetPathMgr pm == null"), 3);
    EXPECT_EQ(log.Count("the nav mesh has no vertex 3"), 1);
    EXPECT_FALSE(NavigationMgr::DrawDebugMeshObj());

    const Ref<PathMgr> paths = NavigationMgr::GetPathMgr("Assets/Sound.asset", true);
    ASSERT_TRUE(paths);
    EXPECT_TRUE(NavigationMgr::DrawDebugMeshObj()->ActiveInHierarchy());
    NavigationMgr::NavigationMeshEnable();
    EXPECT_FALSE(NavigationMgr::DrawDebugMeshObj()->ActiveInHierarchy());
    NavigationMgr::TestPathMgr(*paths, 50);
    EXPECT_EQ(log.Count("TestPath FindCount: 100 CheckCount: 100 validCnt: "), 1);
}

}  // namespace
}  // namespace Qelt::Navigation
