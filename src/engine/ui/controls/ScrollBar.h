#pragma once

#include "engine/ui/controls/TrackControl.h"

/// A bar for a value from 0 to 1. The length of the handle shows how much of the content is visible.
class ScrollBar : public TrackControl {
public:
    static void Describe(Fields& fields);

    /// Sets the length of the handle, as a fraction of the track.
    void SetHandleSize(float share);

protected:
    float Allowed(float value) const override { return Maths::Clamp01(value); }
    void ShowValue() override;
    float HandleShare() const override;
    void MoveHandleTo(float share) override;

private:
    float handleSize_ = 0.2f;
};
