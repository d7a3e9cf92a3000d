#pragma once

#include "engine/scene/Component.h"
#include "engine/tasks/Task.h"

namespace Qelt::Light {

/// Base of components that are switched on at night and off by day. Each switch has a random delay, so that the windows
/// of a town light up at different times. The subclasses are in "NightKinds.h".
class NightObject : public Component {
public:
    static void Describe(Fields& fields);

    /// The longest delay, in seconds of game time. Negative values are replaced by 1.
    float m_LightOnRandomTime = 1;

    /// Switches the object after a random delay, and cancels a pending switch. If the component is not running,
    /// switches the object immediately.
    void EnableLight(bool enable);

    virtual Task DoEnableLight(bool enable, float delay);
    virtual void DoEnableLightImmediately(bool /*enable*/) {}

protected:
    /// Calls `DoEnableLightImmediately` after `delay` seconds. Subclasses call this function in `DoEnableLight`.
    Task SwitchAfter(bool enable, float delay);

private:
    void WhenEnabled() final;

    TaskHandle pending_;
};

}  // namespace Qelt::Light
