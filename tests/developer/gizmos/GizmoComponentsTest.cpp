/*
 * Draws the developer's outlines and samples single pixels where an edge must or must not be, then
 * checks the points of polygons and circles.
 */
#include "developer/gizmos/CustomGizmos.h"
#include "developer/gizmos/DrawPolygon.h"
#include "developer/gizmos/DrawRendererBounds.h"
#include "tests/support/DrawingTest.h"

namespace Qelt::Map {
namespace {

class GizmoComponentsTest : public DrawingTest {
protected:
    // The outlines would not be drawn without this switch.
    GizmoComponentsTest() { Gizmo::SetShown(true); }
};

TEST_F(GizmoComponentsTest, BoundsMoveWithTheirObjectUnlessTheyAreInWorldCoordinates) {
    // The bounds are centre and size. Turned by 90 degrees, the length of 40 lies along x and
    // reaches 30 + 20 = 50; unturned, the edge would be at 35.
    const auto box = Build(R"({"position": [30, 30, 0], "rotation": [0, 90, 0], "components": {
        "DrawBounds": {"bounds": [[0, 0, 0], [10, 10, 40]], "color": "#FF0000", "worldSpace": false}}})");
    EXPECT_EQ(PixelAt(50, 30), kRed);
    EXPECT_EQ(PixelAt(35, 30), kBlack);

    // The first box would otherwise still be drawn along with the second.
    box->SetActive(false);
    // World coordinates are the default, so the position is ignored: the edge is at 20 + 5 = 25.
    Build(R"({"position": [30, 30, 0], "components": {"DrawBounds": {"bounds": [[20, 20, 0], [10, 10, 40]]}}})");
    EXPECT_EQ(PixelAt(25, 20), kWhite);
}

TEST_F(GizmoComponentsTest, TheBoxOfARendererIsBlueAndTheBoxOfTheWholeObjectWhite) {
    SceneObject& parent = AddPatch({10, 10, 10, 10}, kGreen)->Owner();
    // The patches span 10 to 20 and 40 to 50, so at height 30 only the box around both has an
    // edge.
    AddPatch({40, 40, 10, 10}, kGreen)->Owner().SetParent(parent, Keep::World);
    const auto boxes = parent.AddComponent<DrawRendererBounds>();
    EXPECT_EQ(PixelAt(20, 15), kBlue);
    EXPECT_EQ(PixelAt(50, 30), kBlack);
    boxes->calculateBounds = true;
    EXPECT_EQ(PixelAt(50, 30), kWhite);
}

TEST_F(GizmoComponentsTest, PolygonAndCircleAreClosed) {
    const auto outline = SceneObject::Create("Outline")->AddComponent<DrawPolygon>();
    // The second coordinate becomes z, and the first point is repeated to close the line. An empty
    // list has no point to repeat and stays empty.
    outline->SetVertices(std::vector<Vector2>{{1, 2}, {3, 4}});
    EXPECT_THAT(outline->polygon, testing::ElementsAre(Vector3{1, 0, 2}, Vector3{3, 0, 4}, Vector3{1, 0, 2}));
    outline->SetVertices(std::vector<Vector3>());
    EXPECT_THAT(outline->polygon, testing::IsEmpty());

    const Ref<Mesh> circle = CustomGizmos::CreateCircleMesh();
    ASSERT_EQ(circle->Vertices().size(), 16u);
    // Four of sixteen steps are a quarter turn.
    EXPECT_EQ(circle->Vertices()[4].position, Vector3::Forward());
    EXPECT_EQ(circle->SubMeshes()[0].indices.back(), 0u);
}

}  // namespace
}  // namespace Qelt::Map
