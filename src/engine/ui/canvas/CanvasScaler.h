#pragma once

#include "engine/maths/MathsFields.h"
#include "engine/scene/Component.h"

/// Scales the canvas on its object with the size of the screen. Layouts are designed for `referenceSize`.
class CanvasScaler : public Component {
public:
    static void Describe(Fields& fields);

    Vector2 referenceSize{1080, 1920};
    /// 0 fits the reference width to the screen, and 1 the reference height. Values between them interpolate.
    float match = 0;
    /// If true, `match` is ignored, and the canvas is at least as large as `referenceSize` on both axes.
    bool expand = false;

    /// Returns the number of pixels per canvas unit on a screen of this size.
    float ScaleFactorFor(Vector2 pixels) const;
};
