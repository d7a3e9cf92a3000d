#pragma once

#include "engine/ui/layout/LayoutComponent.h"

DESCRIBED_ENUM(SizeFit, Free, Min, Preferred);

/// Resizes its rect to the size that the object's layout elements request, for example a label to its text.
class SizeFitter : public LayoutComponent, public SelfArranger {
public:
    static void Describe(Fields& fields);

    SizeFit width = SizeFit::Free;
    SizeFit height = SizeFit::Free;
    /// The maximum size; a negative value means no limit.
    Vector2 limit{-1, -1};

    void ArrangeSelf(int axis) override;
};
