#pragma once

#include "engine/ui/layout/LayoutComponent.h"

/// `Cover` leaves nothing of the parent uncovered; `Fit` stays inside it.
DESCRIBED_ENUM(AspectFit, Cover, Fit);

/// Stretches its rect over the parent without changing its shape: for backgrounds. The pivot says which part of the
/// two stays together.
class AspectFitter : public LayoutComponent, public SelfArranger {
public:
    static void Describe(Fields& fields);

    AspectFit fit = AspectFit::Cover;
    /// Any size of the wanted shape.
    Vector2 shape{1, 1};

    void ArrangeSelf(int axis) override;
};
