#pragma once

#include "engine/maths/MathsFields.h"
#include "engine/scene/Component.h"

/// Scales the canvas on its object to the size of the screen, so that a layout made for `referenceSize` fits every
/// screen.
class CanvasScaler : public Component {
public:
    static void Describe(Fields& fields);

    Vector2 referenceSize{1080, 1920};
    /// 0 fits the reference width to the screen, and 1 the reference height. Values between them interpolate.
    float match = 0;
    /// If true, ignores `match`: the whole reference size fits the screen, and the canvas grows on one axis.
    bool expand = false;

    /// Returns the number of pixels per canvas unit on a screen of this size.
    float ScaleFactorFor(Vector2 pixels) const;
};
