#pragma once

#include "engine/ui/controls/TrackControl.h"

/// Shows a value between two limits by a fill and a handle. A slider that is not interactable can serve as a progress
/// bar.
class Slider : public TrackControl {
public:
    static void Describe(Fields& fields);

    /// Resized to show the value; an image in the mode `Filled` is filled instead. May be null.
    Ref<UiRect> fill;
    bool wholeNumbers = false;

    /// Clamps the value to the new range and invokes `onValueChanged` if the value changes.
    void SetRange(float min, float max);

    /// The value as a fraction of the range.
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
