#pragma once

#include "engine/scene/Component.h"

/// A component that plays clips. It is advanced after the tasks of each frame while it is running. A derived class
/// that overrides `WhenEnabled` or `WhenDisabled` calls this one's.
class Animated : public Component {
public:
    static void Describe(Fields& fields);
    /// Called by the frame loop, once a frame.
    static void AdvanceAll();

    float speed = 1;
    /// Goes on while the game is paused.
    bool unscaled = false;

    /// Takes the pose of the present moment at once, instead of later in the frame.
    void ApplyNow() { Advance(0); }

protected:
    virtual void Advance(float seconds) = 0;

    void WhenEnabled() override;
    void WhenDisabled() override;
};
