#pragma once

#include "engine/ui/layout/LayoutComponent.h"

/// Requests a size for its object, by default with a higher priority than a text or an image. Negative values are
/// ignored.
class LayoutSize : public LayoutComponent, public LayoutElement {
public:
    static void Describe(Fields& fields);

    Vector2 min{-1, -1};
    Vector2 preferred{-1, -1};
    Vector2 flexible{-1, -1};
    int priority = 1;
    /// If true, the parent's layout does not move or resize this object, for example a background or a badge.
    bool ignored = false;

    SizeRequest Measure(int axis) override { return {min[axis], preferred[axis], flexible[axis]}; }
    int LayoutPriority() const override { return priority; }
};
