#pragma once

#include "engine/ui/layout/LayoutComponent.h"

/// States the size that its object asks for, over the opinion of its text or image. Negative values are no opinion.
class LayoutSize : public LayoutComponent, public LayoutElement {
public:
    static void Describe(Fields& fields);

    Vector2 min{-1, -1};
    Vector2 preferred{-1, -1};
    Vector2 flexible{-1, -1};
    int priority = 1;
    /// The parent's layout leaves this object where it is: a background, a badge.
    bool ignored = false;

    LayoutWish Measure(int axis) override { return {min[axis], preferred[axis], flexible[axis]}; }
    int LayoutPriority() const override { return priority; }
};
