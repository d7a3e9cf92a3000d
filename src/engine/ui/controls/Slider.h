#pragma once

#include "engine/ui/controls/TrackControl.h"

/// A value between two bounds, shown by a fill and a handle. Not interactable, it is a progress bar.
class Slider : public TrackControl {
public:
    static void Describe(Fields& fields);

    /// Stretched over the value's share of its parent; an image in the mode `Filled` is filled instead. May be empty.
    Ref<UiRect> fill;
    bool wholeNumbers = false;

    /// A value outside the new bounds moves into them, with its event.
    void SetRange(float min, float max);

    /// The value as a share from 0 to 1.
    float NormalizedValue() const;
    void SetNormalizedValue(float share);

protected:
    float Allowed(float value) const override;
    void ShowValue() override;
    Ref<UiRect> Track() const override;
    float HandleShare() const override { return NormalizedValue(); }
    void MoveHandleTo(float share) override { SetNormalizedValue(share); }

private:
    float minValue_ = 0;
    float maxValue_ = 1;
};
