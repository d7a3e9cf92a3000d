/*
 * Checks the map's geometry helpers with small figures that can be worked out by hand, mostly at
 * edges, corners and negative coordinates, where the helpers differ from one another. Most tests
 * call functions without state. GridWindow, QuadTree and MapLayerViewport remember earlier calls,
 * so the order of calls in their tests is part of the test. The random window test keeps its own
 * record of visible cells from the callbacks and compares it with a plain scan of the grid.
 */
#include <gmock/gmock.h>

#include "engine/maths/Random.h"
#include "map/geometry/Boxes.h"
#include "map/geometry/Easing.h"
#include "map/geometry/GridWindow.h"
#include "map/geometry/HexagonalUtils.h"
#include "map/geometry/Numbers.h"
#include "map/geometry/QuadTree.h"
#include "map/layers/CoordinateConverters.h"
#include "map/layers/MapLayerLODConfig.h"
#include "map/layers/MapLayerViewport.h"

namespace Qelt::Map {
namespace {

using testing::ElementsAre;

TEST(MapGeometryTest, EachIntersectionTestHasItsOwnRuleForEdges) {
    const auto inTriangle = [](Vector2 p) { return Utils::PointInTriangle(p, {0, 0}, {1, 0}, {0, 1}); };
    // Points on the left edge and on the slanted edge count as inside, while the next line shows
    // that the bottom edge and the corner at the origin do not.
    for (const Vector2 p : {Vector2{0.25f, 0.25f}, {0, 0.5f}, {0.5f, 0.5f}}) EXPECT_TRUE(inTriangle(p));
    for (const Vector2 p : {Vector2{0.5f, 0}, {0, 0}, {1, 1}}) EXPECT_FALSE(inTriangle(p));

    const auto crossesRect = [](Vector2 from, Vector2 to) {
        return Utils::LineRectIntersectionTest(from, to, {2, 0}, {4, 2});
    };
    // Enters through the corner (4, 2) and ends inside the rectangle.
    EXPECT_TRUE(crossesRect({5, 3}, {3, 1}));
    EXPECT_TRUE(crossesRect({0, 5}, {10, 5})) << "a horizontal segment is tested only along x";
    EXPECT_FALSE(crossesRect({0, 5}, {10, 6}));
    // A segment wholly inside crosses no side, so the test is about the outline and not about
    // containment.
    EXPECT_FALSE(crossesRect({3, 1}, {3.5f, 1.5f}));
    EXPECT_FALSE(crossesRect({0, 0}, {0, 0}));

    const auto crossesAt = [](float x) {
        return Utils::SegmentSegmentIntersectionTest({0, 0}, {2, 0}, {x, -1}, {x, 1});
    };
    // The first segment includes its start at x = 0 but not its end at x = 2, so segments joined
    // end to end do not both report a crossing at the joint.
    EXPECT_TRUE(crossesAt(0) && crossesAt(1));
    EXPECT_FALSE(crossesAt(2) || crossesAt(-1));

    const std::array<Vector2, 3> counterClockwise{{{0, 0}, {10, 0}, {0, 10}}};
    EXPECT_TRUE(Utils::TriangleCircleIntersection2D({2, 2}, 0.5f, counterClockwise));
    // The centre lies outside, 1 below the bottom edge, and the radius of 1.5 reaches across it.
    EXPECT_TRUE(Utils::TriangleCircleIntersection2D({5, -1}, 1.5f, counterClockwise));
    EXPECT_FALSE(Utils::TriangleCircleIntersection2D({20, 20}, 1, counterClockwise));
    // The same circle as in the first case, with the corners listed clockwise. The function
    // requires counterclockwise corners and misses the circle otherwise.
    EXPECT_FALSE(Utils::TriangleCircleIntersection2D({2, 2}, 0.5f, {{{0, 0}, {0, 10}, {10, 0}}}));

    EXPECT_TRUE(Utils::TriangleRectangleIntersection2D({1, 1}, {2, 2}, {0, 0}, {10, 1}, {1, 10}));
    EXPECT_TRUE(Utils::TriangleRectangleIntersection2D({-1, -1}, {20, 20}, {0, 0}, {10, 1}, {1, 10}));
    // The rectangle lies within the triangle's bounding box but beyond its long edge, where x + y
    // = 11, so comparing boxes alone would wrongly report an overlap.
    EXPECT_FALSE(Utils::TriangleRectangleIntersection2D({8, 8}, {9, 9}, {0, 0}, {10, 1}, {1, 10}));

    // The negative size makes the second rectangle run from 4 back to 2, so the two share just the
    // point (2, 2), and touching counts.
    EXPECT_TRUE(Utils::RectIntOverlap({0, 0, 2, 2}, {4, 4, -2, -2}));
    EXPECT_FALSE(Utils::RectIntOverlap({0, 0, 2, 2}, {3, 0, 2, 2}));
    EXPECT_TRUE(Utils::IsRectCircleIntersected({0, 0}, {2, 2}, {4, 5}, 5));
    // The 5 is the distance from (1, 1) to (4, 5), with sides 3 and 4. From the point (2, 2) it
    // would be about 3.6. In the line above, a radius of exactly 5 still counts as intersecting.
    EXPECT_EQ(Utils::GetRectToCircleDistance({0, 0}, {2, 2}, {4, 5}), 5);
    const std::vector<Vector3> square{{0, 0, 0}, {1, 0, 0}, {1, 0, 1}, {0, 0, 1}};
    // The result is an index, not a distance: it is the end corner of the nearest edge. The point
    // lies 0.1 from the edge between corners 0 and 1, giving 1; the closing edge from corner 3 to
    // corner 0 gives 0.
    EXPECT_EQ(Utils::FindNearestEdgeDistance({0.5f, 0, -0.1f}, square), 1);
    EXPECT_EQ(Utils::FindNearestEdgeDistance({-0.1f, 0, 0.5f}, square), 0);
}

TEST(MapGeometryTest, ComputesBoundsEasingColoursAndDifferences) {
    const std::vector<Vector3> corner{{5, 5, 5}};
    EXPECT_EQ(Utils::CreateBounds(corner), (Bounds{{5, 5, 5}, {}}));
    // The span overload treats the same point differently: its box equals the one between (5, 0,
    // 5) and (0, 5, 0), which runs from 0 to 5 on each axis, as if the origin were in the list.
    EXPECT_EQ(Utils::CreateBounds(std::span(corner)), Utils::CreateBounds({5, 0, 5}, {0, 5, 0}));
    // The quarter turn about y takes (x, z) to (z, -x), so 2 by 1 becomes 1 by 2, reaching from z
    // = -2 to 0, and the offset then moves it to x = 10.
    const Rect turned = Utils::TransformRect({0, 0, 2, 1}, {10, 0, 0}, Vector3::One(), Quaternion::Euler(0, 90, 0));
    EXPECT_EQ(turned.Min(), (Vector2{10, -2}));
    EXPECT_EQ(turned.Size(), (Vector2{1, 2}));

    // The curve is 1 - 2^(-10t), so at t = 1 it stops just short of the end value. Callers that
    // need the exact end must set it themselves.
    EXPECT_FLOAT_EQ(Utils::EaseOutExpo(0, 1, 1), 0.9990234375f);
    EXPECT_FLOAT_EQ(Utils::EaseOutQuad(0, 10, 0.5f), 7.5f);
    // The second argument is the end value, not the change: 2 + (4 - 2) * (1 - 0.125) = 3.75.
    EXPECT_FLOAT_EQ(Utils::EaseOutCubic(2, 4, 0.5f), 3.75f);
    // Input beyond the source range is clamped; a straight mapping would give 150.
    EXPECT_EQ(Utils::MapTo(25, 10, 20, 0, 100), 100);
    // GE forgives a small shortfall, whereas GTE in the next line rejects equal values when given
    // a tolerance.
    EXPECT_TRUE(Utils::GE(1, 1.00005f));
    EXPECT_FALSE(Utils::GTE(1, 1, 0.001f));
    // Scaling by 1000 gives -1234.5, which must become -1234 and not be floored to -1235.
    EXPECT_EQ(Utils::F2I(-1.2345f), -1234);
    EXPECT_EQ(Utils::ConvertToColor32("FF8000"), (Color32{255, 128, 0}));
    // Bad digits do not throw: "1x" gives 0, " 8" gives 8 and the single "0" left at the end gives
    // 0.
    EXPECT_EQ(Utils::ConvertToColor32("1x 80"), (Color32{0, 8, 0}));
    // Bounds are inclusive and the overlap is x 3 to 9, y 2 to 9. The first two pieces lie only in
    // the second rectangle, the last two only in the first, and no cell appears twice.
    EXPECT_THAT(Rect2D::GetDifference({3, 2, 12, 11}, {0, 0, 9, 9}),
                ElementsAre(Rect2D{0, 0, 2, 9}, Rect2D{3, 0, 9, 1}, Rect2D{3, 10, 9, 11}, Rect2D{10, 2, 12, 11}));
}

TEST(MapGeometryTest, AWindowReportsEachChangedCellOnceAndNoneOutsideTheGrid) {
    // A fixed seed makes a failing move repeatable.
    Random::Seed(3);
    for (const auto order : {GridWindow::Order::Rows, GridWindow::Order::Strips}) {
        GridWindow window(order);
        // Maps each visible cell to the LOD it was shown with, built up from the callbacks alone.
        std::map<Vector2Int, int> shownAt;
        for (int move = 0; move < 300; ++move) {
            const auto edge = [] { return Random::Range(-3, 12); };
            // The edges are drawn independently, so some views are reversed and contain nothing,
            // and others reach outside the grid. Every 50th view spans the whole int range, where
            // computing a width or stepping over the cells would overflow or take forever.
            const Rect2D view =
                move % 50 == 0 ? Rect2D{INT_MIN, INT_MIN, INT_MAX, INT_MAX} : Rect2D{edge(), edge(), edge(), edge()};
            // The LOD changes every seventh move. In between, cells that remain in view must not
            // be reported.
            const int newLOD = move / 7;
            bool hasEntered = false;
            window.Move(view, {9, 6}, newLOD, [&](int x, int y, bool active, int lod) {
                ASSERT_EQ(shownAt.contains({x, y}), !active);
                // A cell must leave with the LOD it was shown with, so that the receiver can find
                // what it created.
                ASSERT_EQ(lod, active ? newLOD : (shownAt[{x, y}]));
                // All cells that leave must be reported before the first that enters.
                ASSERT_TRUE(active || !hasEntered);
                ASSERT_TRUE(active || lod != newLOD || !view.Contains(x, y))
                    << "a cell that stays visible was reported";
                hasEntered = active;
                if (active)
                    shownAt[{x, y}] = lod;
                else
                    shownAt.erase({x, y});
            });
            std::map<Vector2Int, int> expected;
            // The grid is 9 by 6 and the bounds are inclusive, hence 8 and 5.
            ForEachCell({0, 0, 8, 5}, [&](int x, int y) {
                if (view.Contains(x, y)) expected[{x, y}] = newLOD;
            });
            ASSERT_TRUE(shownAt == expected) << move;
        }
    }
}

TEST(MapGeometryTest, AWindowVisitsByRowsOrByStrips) {
    const auto leaving = [](GridWindow::Order order) {
        std::vector<int> cells;
        GridWindow window(order);
        // The first move fills the window with four cells, and its reports are ignored. The second
        // keeps (1, 1), so the other three leave.
        window.Move({0, 0, 1, 1}, {9, 9}, 0, [](auto...) {});
        // A cell is noted as 10 * x + y, so 10 means (1, 0) and 1 means (0, 1). Rows go along x
        // first; strips finish the column x = 0 before taking the rest.
        window.Move({1, 1, 1, 1}, {9, 9}, 0, [&](int x, int y, bool, int) { cells.push_back(10 * x + y); });
        return cells;
    };
    EXPECT_THAT(leaving(GridWindow::Order::Rows), ElementsAre(0, 10, 1));
    EXPECT_THAT(leaving(GridWindow::Order::Strips), ElementsAre(0, 1, 10));
}

// Has just the members that the tree needs from an object. The tree writes to visibilityValue
// during a query, so it must work on the original object and not on a copy.
struct FiledBox {
    int id;
    Rect bounds;
    int visibilityValue = 0;

    int GetEntityID() const { return id; }
    Rect GetBounds() const { return bounds; }
};

TEST(MapGeometryTest, AQuadTreeReturnsDeepNodesFirstAndFindsObjectsOutside) {
    // Boxes 1 and 5 straddle the centre lines at 80, box 2 fills one quadrant exactly and box 4
    // lies outside the tree. Query results point to these objects, so the vector must not grow
    // while the tree is in use.
    std::vector<FiledBox> boxes{{1, {70, 70, 20, 20}}, {2, {80, 0, 80, 80}}, {3, {81, 71, 1, 1}},
                                {4, {500, 0, 1, 1}},   {5, {79, 79, 2, 2}},  {6, {0, 0, 1, 1}}};
    QuadTree<FiledBox> tree({0, 0, 160, 160}, 4);
    for (FiledBox& box : boxes) tree.AddObject(box);
    const auto idsIn = [&](const Rect& area) {
        std::vector<FiledBox*> found;
        tree.GetIntersection(area, {&QuadTreeIntersectionTest::IntersectCondition}, found, 2);
        std::vector<int> ids;
        for (const FiledBox* box : found) ids.push_back(box->id);
        return ids;
    };
    // Box 3 comes from the deepest node, then box 2, then 1 and 5, which no quadrant can hold, in
    // the order they were added. Box 3 starts at x = 81, where the area ends, so touching is
    // enough.
    EXPECT_THAT(idsIn({60, 60, 21, 30}), ElementsAre(3, 2, 1, 5));
    EXPECT_EQ(boxes[2].visibilityValue, 2);
    EXPECT_THAT(idsIn({400, 0, 100, 100}), ElementsAre(4));
    tree.RemoveObject(boxes[0]);
    EXPECT_THAT(idsIn({60, 0, 500, 90}), ElementsAre(3, 2, 5, 4));
}

TEST(MapGeometryTest, EdgeConditionsTestTheEdgeOfAnObject) {
    const Rect strip{10, 0, 5, 100};
    // The view and the strip meet only at the point (10, 100), which lies on the strip's left edge
    // but not on its right edge at x = 15.
    EXPECT_TRUE(QuadTreeIntersectionTest::LeftCondition({0, 100, 10, 5}, strip));
    EXPECT_FALSE(QuadTreeIntersectionTest::RightCondition({0, 100, 10, 5}, strip));
    // The view stops 0.00005 short of the strip. This test is exact, while the
    // QuadTreeRectIntersectionTest version in the next line tolerates the gap.
    EXPECT_FALSE(QuadTreeIntersectionTest::LeftCondition({0, 0, 9.99995f, 5}, strip));
    EXPECT_TRUE(QuadTreeRectIntersectionTest::LeftCondition({0, 0, 9.99995f, 5}, strip));
    EXPECT_TRUE(GridObjectIntersectionTest::TopCondition({0, -5, 1, 2}, {1, 2, 3, 4}));
    EXPECT_FALSE(GridObjectIntersectionTest::BottomCondition({0, -5, 1, 2}, {1, 2, 3, 4}));
}

TEST(MapGeometryTest, ConvertsBetweenPositionsAndRectangles) {
    // Two rows, three columns and cells of 5 by 4, with the origin at (10, 0, 20). The width of 15
    // at the end is 3 * 5, which confirms the order of the counts.
    const MapLayerDataHeader layer{1, "", {2, 3, 5, 4}, {10, 0, 20}};
    const auto converter = Utils::GetMapLayerCoordinateConverter(GridType::Rectangle);
    converter->SetLayerData(layer);
    EXPECT_EQ(converter->FromWorldPositionToCoordinate({14.9f, 7, 27.99f}), (Vector2Int{0, 1}));
    // The same position rounded up instead of down: 4.9 / 5 gives 1 and 7.99 / 4 gives 2.
    EXPECT_EQ(converter->FromWorldPositionToCoordinateUpperBounds({14.9f, 7, 27.99f}), (Vector2Int{1, 2}));
    // Positions before the origin must round down to -1; truncation would place them in cell 0.
    EXPECT_EQ(converter->FromWorldPositionToCoordinate({9, 0, 19}), (Vector2Int{-1, -1}));
    EXPECT_EQ(converter->FromCoordinateToWorldPositionCenter(1, 1), (Vector3{17.5f, 0, 26}));
    // The centre of a block of 2 by 2 cells: 10 + 2 * 5 / 2 = 15 and 20 + 2 * 4 / 2 = 24.
    EXPECT_EQ(converter->FromCoordinateToWorldPositionCenter(0, 0, 2, 2), (Vector3{15, 0, 24}));
    EXPECT_EQ(converter->GetLayerWidthInMeter(0), 15);
}

TEST(MapGeometryTest, ConvertsBetweenPositionsAndHexagons) {
    const MapLayerDataHeader layer{1, "", {4, 4, 1.7320508f, 2}, {50, 0, 50}};
    const auto converter = Utils::GetMapLayerCoordinateConverter(GridType::Hexagonal);
    converter->SetLayerData(layer);
    // Odd rows shift by half a width and rows are 1.5 apart: x = (2 + 0.5 + 0.5) * 1.7320508 and z
    // = 1 + 3 * 1.5. The layer's origin of 50 does not enter into the result.
    EXPECT_EQ(converter->FromCoordinateToWorldPosition(2, 3), (Vector3{5.1961522f, 0, 5.5f}));
    // Row -1 is odd as well, although -1 % 2 is -1 in C++, so a test for a remainder of 1 would
    // lose the shift.
    EXPECT_EQ(converter->FromCoordinateToWorldPosition(-1, -1), (Vector3{0, 0, -0.5f}));
    EXPECT_FLOAT_EQ(converter->GetLayerHeightInMeter(0), 6.5f);
    ForEachCell({-3, -3, 3, 3}, [&](int x, int y) {
        for (int corner = 0; corner < 6; ++corner) {
            // Points just inside the six corners are the hardest to assign, since three hexagons
            // meet at each corner.
            const Vector3 nearCorner =
                HexagonalUtils::pointy_hex_corner_xz(converter->FromCoordinateToWorldPosition(x, y), 0.95f, corner);
            EXPECT_EQ(converter->FromWorldPositionToCoordinate(nearCorner), (Vector2Int{x, y}));
        }
    });
    EXPECT_EQ(HexagonalUtils::oddr_to_cube(-1, -1), (Vector3{0, 1, -1}));
}

TEST(MapGeometryTest, ALayerChangesItsLODOnlyAboveTheThreshold) {
    // Each entry is a zoom at which a LOD begins and the threshold to be passed when climbing to
    // it.
    MapLayerLODConfig table({{0, 0.25f}, {1, 0.25f}, {2, 0.25f}});
    // Climbing from 0 to 1 needs zoom 1 + 0.25, but falling back happens as soon as zoom is below
    // 1, so 1.125 keeps either level. A starting level of -1 skips the threshold, and a negative
    // zoom leaves the level as it is.
    const struct {
        int from;
        float zoom;
        int to;
    } moves[] = {{0, 1.125f, 0}, {0, 1.25f, 1},   {1, 1.125f, 1}, {1, 0.875f, 0}, {2, 1.125f, 0},
                 {2, 0.125f, 0}, {-1, 1.125f, 1}, {0, 5, 2},      {2, -1, 2},     {7, 1.5f, 1}};
    for (const auto& [from, zoom, to] : moves) EXPECT_EQ(table.GetLODLevel(from, zoom), to) << from << " at " << zoom;

    table.SetLODCount(0);
    EXPECT_EQ(table.GetLODLevel(0, 3), 0);
    table.SetLODCount(3);
    // The old entries would give 2 + 0.25 = 2.25, so growing the table from zero must create new
    // ones.
    EXPECT_FLOAT_EQ(table.GetLODChangeZoom(2, /*considerThreshold=*/true), 3.1f);
}

TEST(MapGeometryTest, ALayersViewportIgnoresSmallMoves) {
    using enum MapLayerViewport::Change;
    MapLayerViewport viewport({-10000, -10000, 1000, 1000}, {20, 20}, {0, 0}, {10000, 10000});
    EXPECT_EQ(viewport.Update({0, 0, 100, 300}), PassedOutline);
    // The starting rectangle has grown by 20 on each side, but the 100 by 300 view in the next
    // line by only 10, so the margin depends on the size of the view.
    EXPECT_EQ(viewport.lastOuterViewport(), (Rect{-10020, -10020, 1040, 1040}));
    EXPECT_EQ(viewport.outerViewport(), (Rect{-10, -10, 120, 320}));
    // The view now ends at x = 110, exactly on the outline, which does not yet count as passing
    // it.
    EXPECT_EQ(viewport.Update({10, 0, 100, 300}), None);
    EXPECT_EQ(viewport.Update({20, 20, 60, 260}), Shrunk);
    EXPECT_EQ(viewport.innerViewport(), (Rect{30, 30, 40, 240}));
    // This view would still fit the first outline, which began at -10. It passes the outline
    // because the shrink before it set a tighter one.
    EXPECT_EQ(viewport.Update({0, 0, 10, 10}), PassedOutline);
    // The view is too small for the margin, so the inner rectangle collapses to its centre instead
    // of getting a negative size.
    EXPECT_EQ(viewport.innerViewport(), (Rect{5, 5, 0, 0}));
}

}  // namespace
}  // namespace Qelt::Map
