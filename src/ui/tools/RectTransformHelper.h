#pragma once

#include "engine/ui/UiRect.h"

/// Returns the size and corners of a rect in world units. The width and height are the differences in x and y between
/// the bottom left and the top right corner.
class RectTransformHelper {
public:
    static float GetWidthInWorldSpace(const UiRect& rect) { return Diagonal(rect).x; }
    static float GetHeightInWorldSpace(const UiRect& rect) { return Diagonal(rect).y; }
    static Vector3 GetRightTopCorner(const UiRect& rect) { return rect.WorldCorners()[2]; }
    static float GetBoundsXMax(const UiRect& rect) { return GetRightTopCorner(rect).x; }

private:
    static Vector3 Diagonal(const UiRect& rect) { return GetRightTopCorner(rect) - rect.WorldCorners()[0]; }
};
