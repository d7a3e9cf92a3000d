#pragma once

#include "engine/scene/Component.h"
#include "engine/tasks/Task.h"

namespace Qelt::Light {

/// Something that comes on at night and goes out by day, after a delay of its own, so that a town lights up window by
/// window. The kinds are in "NightKinds.h"; this base has nothing to switch.
class NightObject : public Component {
public:
    static void Describe(Fields& fields);

    /// The longest delay, in seconds of game time. A negative one becomes 1.
    float m_LightOnRandomTime = 1;

    /// Switches the object after its delay, in place of a switch that is still pending. An object that is not running
    /// switches at once.
    void EnableLight(bool enable);

    virtual Task DoEnableLight(bool enable, float delay);
    virtual void DoEnableLightImmediately(bool /*enable*/) {}

protected:
    /// How every kind does `DoEnableLight`.
    Task SwitchAfter(bool enable, float delay);

private:
    void WhenEnabled() final;

    TaskHandle pending_;
};

}  // namespace Qelt::Light
