#pragma once

#include "engine/ui/layout/LayoutComponent.h"

/// `Cover` leaves nothing of the parent uncovered; `Fit` stays inside it. `CoverAtLeastShape` covers, but never gets
/// smaller than the shape itself: a picture with margins for larger screens.
DESCRIBED_ENUM(AspectFit, Cover, Fit, CoverAtLeastShape);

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
