#pragma once

#include "engine/ui/layout/LayoutComponent.h"

DESCRIBED_ENUM(SizeFit, Free, Min, Preferred);

/// Sizes its rect to what the object's layout elements ask for: a label to its text, a list to its rows.
class SizeFitter : public LayoutComponent, public SelfArranger {
public:
    static void Describe(Fields& fields);

    SizeFit width = SizeFit::Free;
    SizeFit height = SizeFit::Free;
    /// It grows no further than this; a negative value is no limit.
    Vector2 limit{-1, -1};

    void ArrangeSelf(int axis) override;
};
