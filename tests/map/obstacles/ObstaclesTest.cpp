/*
 * Checks the geometry behind map obstacles and the managers that answer whether a place is
 * blocked. The first tests cover hulls, polygons, outlines of prefabs and the TriangleQuadTree on
 * small shapes with known results. The managers are then compared with a plain loop over the
 * triangles: the local one places shared tiles by region, the global one holds the same triangles
 * in world coordinates. The last tests cover the border of the map, bad mesh data and the life of
 * the objects that show obstacles.
 */
#include <gmock/gmock.h>

#include <random>

#include "engine/graphics/Primitives.h"
#include "engine/physics/Collisions.h"
#include "engine/scene/Scenes.h"
#include "map/geometry/Boxes.h"
#include "map/obstacles/MapGlobalObstacleManager.h"
#include "map/obstacles/MapLocalObstacleManager.h"
#include "map/obstacles/PrefabOutline.h"
#include "tests/support/map/MapTest.h"

namespace Qelt::Map {
namespace {

using testing::ElementsAre;

constexpr Vector3 On(float x, float z) { return {x, 0, z}; }

class ObstaclesTest : public MapTest {};

TEST_F(ObstaclesTest, AHullIgnoresPointsInsideOnEdgesAndTooClose) {
    const std::vector points{On(0, 0), On(10, 0), On(10, 10),     On(0, 10),
                             On(5, 5), On(5, 0),  On(10.05f, 10), On(NAN, 3)};
    // (10.05, 10) is dropped although it lies further out, since (10, 10) is just 0.05 away. The
    // hull starts at the smallest x, then the smallest z, and runs clockwise when z points up.
    EXPECT_THAT(ConvexHullBuilder::Create2DConvexHullInXZPlane(points),
                ElementsAre(On(0, 0), On(0, 10), On(10, 10), On(10, 0)));
    EXPECT_THAT(ConvexHullBuilder::Create2DConvexHullInXZPlane(std::array{On(3, 0), On(1, 1)}),
                ElementsAre(On(1, 1), On(3, 0)));
}

TEST_F(ObstaclesTest, PolygonsIntersectAndTouch) {
    const auto square = Utils::CornersOnGround({0, 0, 10, 10});
    EXPECT_TRUE(PolygonUtils::IsSimplePolygon(square));
    // Swapping two neighbouring corners makes two sides cross.
    EXPECT_FALSE(PolygonUtils::IsSimplePolygon(std::array{square[0], square[2], square[1], square[3]}));
    using ConvexPolygonCollisionCheck::ConvexPolygonHit2D;
    EXPECT_TRUE(ConvexPolygonHit2D(square, Utils::CornersOnGround({10, 0, 10, 10})));
    EXPECT_FALSE(ConvexPolygonHit2D(square, Utils::CornersOnGround({10.1f, 0, 10, 10})));
    EXPECT_TRUE(ConvexPolygonHit2D(square, {}));
}

TEST_F(ObstaclesTest, AnOutlineIsTheHullOfTheMeshOrASquareWithinItsRange) {
    constexpr auto kWalking = PrefabOutlineType::NavMeshObstacle;
    const Ref<PrefabOutline> cube = Primitives::Create(Primitives::Shape::Cube, "Cube")->AddComponent<PrefabOutline>();
    cube->Init();
    EXPECT_EQ(cube->GetOutlineBounds(kWalking), (Rect{-0.5f, -0.5f, 1, 1}));

    const Ref<PrefabOutline> bare = SceneObject::Create("Bare")->AddComponent<PrefabOutline>();
    bare->Owner().SetParent(SceneObject::Create("Tile"));
    bare->Owner().SetLocalPosition(On(89, 0));
    bare->Init();
    // Without a mesh the outline is a square of 5 around the object, from 89 - 2.5 = 86.5 to 91.5.
    // The point (7, 7) does not move it.
    EXPECT_THAT(Utils::ObstacleProxy(*bare, On(7, 7)).GetWorldSpaceOutlineVertices(kWalking),
                ElementsAre(On(86.5f, -2.5f), On(91.5f, -2.5f), On(91.5f, 2.5f), On(86.5f, 2.5f)));
    // The right side at 91.5 is beyond 90 until ClampToBorder cuts it. The unclamped case must run
    // first, as the cut stays in the component: 5 - 1.5 leaves a width of 3.5.
    for (const bool isClamped : {false, true}) {
        if (isClamped) bare->ClampToBorder();
        bool forWalking = false, forBuilding = false;
        bare->IsInValidRange(-90, 90, -90, 90, forWalking, forBuilding);
        EXPECT_EQ(forWalking && forBuilding, isClamped);
    }
    EXPECT_EQ(bare->GetOutlineBounds(kWalking), (Rect{-2.5f, -2.5f, 3.5f, 5}));
}

TEST_F(ObstaclesTest, TheTreeAssignsTrianglesOnEdgesToOneQuadrant) {
    const std::vector vertices{On(1, 1), On(2, 1), On(1, 2), On(50, 1), On(50, 50)};
    TriangleQuadTree tree;
    EXPECT_FALSE(tree.IsTriangleIntersectedWithCircle(1, 1, 5));
    // Halving four times makes leaves of 100 / 16 = 6.25. The first triangle fits in the leaf at
    // the origin; the second reaches x = 50, the middle of the tree, and stays in the root. The
    // seventh index makes no triangle.
    tree.Create({100, 100}, vertices, std::array{0, 1, 2, 0, 3, 2, 0}, 4, /*addVertex=*/true);
    EXPECT_THAT(tree.rootNode()->objects, ElementsAre(ElementsAre(0, 3, 2)));
    EXPECT_EQ(tree.rootNode()->children[0]->children[0]->children[0]->children[0]->objects.size(), 1);
    EXPECT_EQ(tree.GetIntersectedTriangles(0, 0, 3, 3).size(), 2);
    EXPECT_FALSE(tree.IsTriangleIntersectedWithRectangle(60, 60, 70, 70));
    // Vertex 4 belongs to no triangle and is found because addVertex stores vertices too. It is
    // about 1.4 away here and 4.2 in the next query.
    EXPECT_EQ(tree.GetHitVertex(51, 51, 2).value().index, 4);
    EXPECT_FALSE(tree.GetHitVertex(53, 53, 2));
}

TEST_F(ObstaclesTest, BothManagersAgreeWithATestOfAllTriangles) {
    std::mt19937 chance(3);
    const auto upTo = [&](float most) { return std::uniform_real_distribution<float>(0, most)(chance); };
    config::MapPrefabObstacle tile{7};
    for (int triangle = 0; triangle < 30; ++triangle) {
        // Corners up to 88 plus at most 12 keep the triangles inside a tile of 100.
        const Vector3 corner = On(upTo(88), upTo(88));
        for (const Vector3 aside : {On(0, 0), On(upTo(3), 4 + upTo(8)), On(4 + upTo(8), upTo(3))}) {
            tile.triangleIndices.push_back(static_cast<int>(tile.vertices.size()));
            tile.vertices.push_back(corner + aside);
        }
    }
    // Regions are listed row by row, three to a row. 0 stands for no tile here and 9 is an id
    // without tile data, so five regions get 30 triangles each.
    const std::vector<int> tiles{7, 0, 7, 9, 7, 7, 0, 7, 0};
    config::MapGlobalObstacleManager world;
    for (int region = 0; region < 9; ++region) {
        for (size_t corner = 0; tiles[region] == 7 && corner < tile.vertices.size(); ++corner) {
            world.obstacleIndices.push_back(static_cast<int>(world.obstacleVertices.size()));
            world.obstacleVertices.push_back(tile.vertices[corner] + On(region % 3, region / 3) * 100);
        }
    }
    ShipAssets();
    const MapLocalObstacleManager local({{300, 300}}, {100, 100, tiles, {tile}});
    const MapGlobalObstacleManager global({{300, 300}}, world, {});

    int hits = 0;
    for (int query = 0; query < 1000; ++query) {
        // The circle and the square around it stay at least 4 from the border, which would
        // otherwise count as an obstacle.
        const Vector2 center{10 + upTo(280), 10 + upTo(280)};
        const float radius = upTo(6);
        bool isHit = false;
        for (std::span rest = world.obstacleVertices; !rest.empty(); rest = rest.subspan(3))
            isHit |= Utils::TriangleCircleIntersection2D(center, radius, {rest[2].XZ(), rest[1].XZ(), rest[0].XZ()});
        hits += isHit;
        ASSERT_EQ(local.IsIntersectedWithObstacles(center.x, center.y, radius), isHit);
        ASSERT_EQ(global.IsIntersectedWithObstacles(center.x, center.y, radius), isHit);
        // The square contains the circle, so a hit of the circle implies one of the square. Its
        // corners reach further, so the reverse does not hold.
        const Rect square = Utils::RectAround(center, Vector2::One() * 2 * radius);
        ASSERT_TRUE(!isHit || (local.IsIntersectedWithObstacles(Utils::CornersOnGround(square), square) &&
                               global.IsIntersectedWithObstacles(Utils::CornersOnGround(square), square)));
    }
    // With few hits the comparison would hardly test the positive case.
    EXPECT_GT(hits, 50);

    const Rect beside{305, 0, 90, 100};
    EXPECT_FALSE(local.IsIntersectedWithObstacles(Utils::CornersOnGround(beside), beside))
        << "regions of the next row must not count";
    // Divided by the region size this is about 1e28, far beyond an int, so the range of regions
    // has to be limited before it is converted.
    const Rect everywhere{-1e30f, -1e30f, 2e30f, 2e30f};
    EXPECT_TRUE(local.IsIntersectedWithObstacles(Utils::CornersOnGround({-1e6, -1e6, 2e6, 2e6}), everywhere));
}

TEST_F(ObstaclesTest, PositionsOutsideTheMapAreObstacles) {
    // The border may be touched but not crossed: 4 - 5 is outside, 5 - 5 is not. In the round map
    // of radius 500, 495 + 10 from the centre is too far and 490 + 10 just fits. NAN counts as
    // blocked.
    const struct {
        bool isCircle;
        float x, z, radius;
        bool isBlocked;
    } cases[] = {{false, 4, 500, 5, true},   {false, 5, 500, 5, false},   {false, 995, 995, 5, false},
                 {true, 500, 995, 10, true}, {true, 500, 990, 10, false}, {true, 500, 500, 2000, true},
                 {false, NAN, 500, 1, true}, {true, 500, 500, NAN, true}};
    for (const auto& [isCircle, x, z, radius, isBlocked] : cases) {
        const PlayableArea area{{1000, 1000}, isCircle};
        EXPECT_EQ(MapGlobalObstacleManager(area, {}, {}).IsIntersectedWithObstacles(x, z, radius), isBlocked) << x << z;
        for (const float regionSize : {100.f, 0.f, 1e-30f}) {
            // Two regions are listed where a size of 100 needs 100 of them, and the sizes 0 and
            // 1e-30 give no usable index. The answer must still be that of the border alone.
            const MapLocalObstacleManager withShortList(area, {regionSize, regionSize, {1, 1}});
            EXPECT_EQ(withShortList.IsIntersectedWithObstacles(x, z, radius), isBlocked) << x << z;
        }
    }
}

TEST_F(ObstaclesTest, InvalidTrianglesAreLeftOutWithOneErrorAndEqualVerticesMerged) {
    const std::vector vertices{On(100, 100), On(100, 110), On(110, 100), On(INFINITY, 0), On(100, 110), On(161, 110)};
    const auto tile = MapLocalObstacleTileData::CreateMeshData(
        100, 100, std::array{0, 1, 2, 0, 1, 3, 0, 1, -1, 2, 4, 5}, vertices, PrefabOutlineType::NavMeshObstacle, 60);
    // The infinite vertex and the index -1 each cost a triangle. Vertex 4 equals vertex 1 and
    // becomes 1, and vertex 5 becomes 3 since the infinite one is left out.
    EXPECT_THAT(tile->triangles(), ElementsAre(0, 1, 2, 2, 1, 3));
    // The uvs are relative to the corner (100, 100). 161 - 100 = 61 exceeds the range of 60, which
    // is logged, but the triangle stays.
    EXPECT_EQ(tile->uvs().back(), (Vector2{61, 10}));
    EXPECT_EQ(log.Count("2 triangles of a mesh of the map are left out"), 1);
    EXPECT_EQ(log.Count("NavMeshObstacle outline vertex is out of range!"), 1);
}

TEST_F(ObstaclesTest, ViewsAreReusedAndDestroyedWithTheMapLikeTheCameraCollider) {
    LoadWorld();
    RunMapFrames(2);
    EXPECT_TRUE(MapMgr::IsIntersectWithObstacle(242, 242, 1));
    EXPECT_FALSE(MapMgr::IsIntersectWithObstacle(270, 270, 1));
    const Ray ontoCollider{{2, 5, 2}, -Vector3::Up()};
    EXPECT_TRUE(Collisions::NearestHit(ontoCollider));

    MapMgr::ShowObstacles(true);
    const Ref<SceneObject> lent = Scenes::Find("Obstacle View");
    const Ref<SceneObject> global = Scenes::Find("Global Obstacle View");
    ASSERT_TRUE(lent && global);
    EXPECT_EQ(std::fmod(lent->Position().x, 60), 0) << "at the corner of a tile";
    MapMgr::ShowObstacles(false);
    EXPECT_FALSE(lent->ActiveInHierarchy() || global->ActiveInHierarchy());
    MapMgr::ShowObstacles(true);
    EXPECT_TRUE(lent->ActiveInHierarchy());

    const Ref<Mesh> mesh = TheMap().data().globalObstacleManager().obstacleMesh();
    MapMgr::UnloadMap();
    // Destroyed objects are gone once a frame has run, and a Ref to one then tests false.
    RunFrame();
    EXPECT_FALSE(lent || global || mesh || Collisions::NearestHit(ontoCollider));
}

}  // namespace
}  // namespace Qelt::Map
