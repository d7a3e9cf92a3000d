/*
 * Converts shares of the screen from the settings into a safe area and a visible height, reading
 * them again at each call.
 */
#include "engine/platform/DesktopScreen.h"

#include "engine/storage/Settings.h"

namespace {

// Less than half, so that two opposite insets leave at least a tenth of the screen.
constexpr float kMaxInset = 0.45f;

float Share(const char* setting, float limit) {
    const float share = Settings::GetFloat(setting);
    return share > 0 ? std::min(share, limit) : 0;
}

float KeyboardShare() { return Share("Screen.KeyboardHeight", 1); }

}  // namespace

Rect DesktopScreen::SafeArea(Vector2 screenSize) const {
    const Vector2 low{Share("Screen.InsetLeft", kMaxInset), Share("Screen.InsetBottom", kMaxInset)};
    const Vector2 high{Share("Screen.InsetRight", kMaxInset), Share("Screen.InsetTop", kMaxInset)};
    return Rect::FromMinMax(Scale(low, screenSize), screenSize - Scale(high, screenSize));
}

std::optional<int> DesktopScreen::VisibleHeight(int screenHeight) const {
    if (!IsKeyboardOpen()) return screenHeight;
    // A share of 0.4 on a height of 1000 leaves 600.
    return screenHeight - Maths::RoundToInt(KeyboardShare() * static_cast<float>(screenHeight));
}

bool DesktopScreen::IsKeyboardOpen() const { return typing_ && KeyboardShare() > 0; }
