#pragma once

#include "engine/maths/MathsFields.h"
#include "engine/scene/Component.h"

/// Lets the canvas on its object keep the units it was designed in, whatever the screen's pixels.
class CanvasScaler : public Component {
public:
    static void Describe(Fields& fields);

    Vector2 referenceSize{1080, 1920};
    /// 0 keeps the reference width and 1 the reference height; between them both give way.
    float match = 0;
    /// In place of `match`: all of the reference size stays visible, and one side grows.
    bool expand = false;

    /// Pixels to one unit on a screen of this size.
    float ScaleFactorFor(Vector2 pixels) const;
};
