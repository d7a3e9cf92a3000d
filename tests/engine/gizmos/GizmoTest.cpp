/*
 * Draws debugging lines with GizmoPen and counts or probes the resulting red pixels. Each test
 * gives a SketchGizmo a function that does the drawing, and switches gizmos on with
 * Gizmo::SetShown. The pixel checks follow directly on changes to the gizmo or camera, so they
 * rely on PixelAt showing the current state without a frame being run.
 */
#include "engine/gizmos/Gizmo.h"

#include "engine/gizmos/GizmoPen.h"
#include "tests/support/DrawingTest.h"

namespace {

// The function must be set before the next drawing, because calling an empty std::function throws.
class SketchGizmo final : public Gizmo {
public:
    std::function<void(GizmoPen&)> sketch;

private:
    void DrawGizmos(GizmoPen& pen) override { sketch(pen); }
};

class GizmoTest : public DrawingTest {
protected:
    static Ref<SketchGizmo> Sketch(std::function<void(GizmoPen&)> sketch) {
        const auto gizmo = SceneObject::Create("Sketch")->AddComponent<SketchGizmo>();
        gizmo->sketch = std::move(sketch);
        return gizmo;
    }

    static int RedPixelsInRow(int y) {
        int count = 0;
        for (int x = 0; x < 64; ++x) count += PixelAt(x, y) == kRed;
        return count;
    }
};

TEST_F(GizmoTest, LinesAreDrawnLastIfEnabledAndOnTheCamerasLayers) {
    // Covers the whole screen at a very high sorting order, so red pixels can appear only if the
    // gizmo is drawn after it.
    AddPatch({0, 0, 64, 64}, kBlue, /*sortingOrder=*/30000);
    const auto gizmo = Sketch([](GizmoPen& pen) { pen.WireBox({{30, 30, 0}, {20, 40, 6}}, Color::Red()); });
    EXPECT_EQ(RedPixelsInRow(30), 0);
    Gizmo::SetShown(true);
    // The box is given by centre and size and so spans x from 20 to 40 and y from 10 to 50. Row 30
    // crosses its left and right edges, each two pixels wide. The front and back edges coincide in
    // this view.
    EXPECT_EQ(RedPixelsInRow(30), 4);
    for (const auto& [x, y] : {std::pair{20, 30}, {40, 30}, {30, 10}, {30, 50}}) EXPECT_EQ(PixelAt(x, y), kRed);

    gizmo->SetEnabled(false);
    EXPECT_EQ(RedPixelsInRow(30), 0);
    gizmo->SetEnabled(true);
    // The mask has one bit per layer: 2 selects layer 1, while the gizmo's object is on layer 0.
    camera->layerMask = 2;
    EXPECT_EQ(RedPixelsInRow(30), 0);
}

TEST_F(GizmoTest, LinesFromBehindTheCameraHaveConstantWidth) {
    camera->orthographic = false;
    camera->fieldOfView = 90;
    camera->Owner().SetPosition({0, 1, 0});
    Gizmo::SetShown(true);
    // The line runs one unit below the camera, from behind it into the distance. With a field of
    // 90 degrees on 64 rows, a point at depth z appears at row 32 - 32 / z, so the visible part
    // climbs from the bottom edge almost to the middle.
    Sketch([](GizmoPen& pen) { pen.Line({0, 0, -50}, {0, 0, 100}, Color::Red()); });
    for (const int row : {1, 15, 30}) EXPECT_EQ(RedPixelsInRow(row), 2) << row;
    // Without clipping at the camera, the point at z = -4 would be projected to 32 + 8 = 40 and
    // show up here.
    EXPECT_EQ(RedPixelsInRow(40), 0);
}

TEST_F(GizmoTest, SpheresAreDrawnAsThreeCircles) {
    Gizmo::SetShown(true);
    Sketch([](GizmoPen& pen) { pen.WireSphere({32, 32, 0}, 20, Color::Red()); });
    // The first two points lie about 20 from the centre, on the circle that faces the camera. The
    // other two circles are seen edge-on, as a vertical and a horizontal line through the centre,
    // and (40, 40) is on none of them.
    for (const auto& [x, y] : {std::pair{46, 45}, {17, 18}, {32, 40}, {40, 32}}) EXPECT_EQ(PixelAt(x, y), kRed);
    EXPECT_EQ(PixelAt(40, 40), kBlack);
}

}  // namespace
