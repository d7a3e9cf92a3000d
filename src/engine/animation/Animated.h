#pragma once

#include "engine/scene/Component.h"

/// Base of the components that play animation clips. Running components are advanced once per frame, after the tasks
/// (coroutines). Overrides of `WhenEnabled` and `WhenDisabled` must call the base versions.
class Animated : public Component {
public:
    static void Describe(Fields& fields);
    /// Called by the frame loop, once per frame.
    static void AdvanceAll();

    float speed = 1;
    /// If true, ignores `Time::Scale`, so the animation keeps playing while the scale is 0.
    bool unscaled = false;

    /// Applies the current pose and calls the events that are due, without waiting for `AdvanceAll`.
    void ApplyNow() { Advance(0); }

protected:
    virtual void Advance(float seconds) = 0;

    void WhenEnabled() override;
    void WhenDisabled() override;
};
