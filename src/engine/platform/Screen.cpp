/*
 * Keeps the native size of the surface and the drawing size derived from it. A new native size and
 * a new limit both go through `SetNativeSize`, which computes the drawing size again.
 */
#include "engine/platform/Screen.h"

#include <algorithm>

#include "base/Immortal.h"

namespace {

struct ScreenState {
    int nativeWidth = 720;
    int nativeHeight = 1280;
    int width = nativeWidth;
    int height = nativeHeight;
    int shorterSideLimit = Screen::kMaxSide;
    // Exists from the start, so `Device` can be used before `SetDevice`.
    std::unique_ptr<ScreenDevice> device = std::make_unique<ScreenDevice>();
};

Immortal<ScreenState> gScreen;

int ValidSide(int pixels) { return std::clamp(pixels, 0, Screen::kMaxSide); }

}  // namespace

int Screen::Width() { return gScreen->width; }

int Screen::Height() { return gScreen->height; }

Vector2 Screen::Size() { return {static_cast<float>(Width()), static_cast<float>(Height())}; }

void Screen::SetNativeSize(int width, int height) {
    ScreenState& state = *gScreen;
    state.nativeWidth = ValidSide(width);
    state.nativeHeight = ValidSide(height);
    const int shorterSide = std::min(state.nativeWidth, state.nativeHeight);
    const auto reduced = [&](int pixels) {
        const int limit = state.shorterSideLimit;
        // Scales both sides by the same ratio and rounds up. With a limit of 720, 1080 x 1921
        // becomes 720 x 1281. The product fits an int because neither factor exceeds `kMaxSide`.
        return shorterSide <= limit ? pixels : (pixels * limit + shorterSide - 1) / shorterSide;
    };
    state.width = reduced(state.nativeWidth);
    state.height = reduced(state.nativeHeight);
}

void Screen::LimitShorterSide(int pixels) {
    ScreenState& state = *gScreen;
    state.shorterSideLimit = pixels;
    SetNativeSize(state.nativeWidth, state.nativeHeight);
}

Rect Screen::SafeArea() { return Device().SafeArea(Size()); }

int Screen::VisibleHeight() { return std::clamp(Device().VisibleHeight(Height()).value_or(Height()), 0, Height()); }

ScreenDevice& Screen::Device() { return *gScreen->device; }

void Screen::SetDevice(std::unique_ptr<ScreenDevice> device) { gScreen->device = std::move(device); }
