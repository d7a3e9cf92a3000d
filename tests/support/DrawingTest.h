#pragma once

#include "engine/graphics/Camera.h"
#include "engine/graphics/Graphics.h"
#include "engine/graphics/SpriteRenderer.h"
#include "tests/support/EngineTest.h"

/// The engine with a small off-screen picture. Its camera is the UI camera, has a black background, and shows one world
/// unit per pixel with (0, 0) in the lower left corner.
class DrawingTest : public EngineTest {
protected:
    static constexpr Color32 kBlack{0, 0, 0};
    static constexpr Color32 kWhite{255, 255, 255};
    static constexpr Color32 kRed{255, 0, 0};
    static constexpr Color32 kGreen{0, 255, 0};
    static constexpr Color32 kBlue{0, 0, 255};

    explicit DrawingTest(int width = 64, int height = 64);

    /// Adds a sprite of one colour that covers `area`.
    static Ref<SpriteRenderer> AddPatch(const Rect& area, Color32 color, int sortingOrder = 0);

    /// Draws the screen and returns the pixel at this position, counted from the lower left corner.
    static Color32 PixelAt(int x, int y);

    Ref<Camera> camera;
};

MATCHER_P(LooksLike, expected, "is nearly " + Color32(expected).ToHex()) {
    constexpr int kTolerance = 3;
    *result_listener << arg.ToHex();
    return std::max({std::abs(arg.r - expected.r), std::abs(arg.g - expected.g), std::abs(arg.b - expected.b),
                     std::abs(arg.a - expected.a)}) <= kTolerance;
}
