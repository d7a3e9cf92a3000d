#pragma once

#include "engine/ui/layout/LayoutComponent.h"

/// `Cover` covers the whole parent, and `Fit` stays inside it. `CoverAtLeastShape` also covers the whole parent, but
/// the rect is never smaller than `shape`. Use it for a picture whose margins are visible only on larger screens.
DESCRIBED_ENUM(AspectFit, Cover, Fit, CoverAtLeastShape);

/// Resizes its rect to cover or fit its parent, with the aspect ratio of `shape`, for example for backgrounds. The
/// pivot determines the position: (0.5, 0.5) centres the rect, and (0, 0) aligns the lower left corners.
class AspectFitter : public LayoutComponent, public SelfArranger {
public:
    static void Describe(Fields& fields);

    AspectFit fit = AspectFit::Cover;
    /// Only the aspect ratio of this size matters, except for `CoverAtLeastShape`.
    Vector2 shape{1, 1};

    void ArrangeSelf(int axis) override;
};
