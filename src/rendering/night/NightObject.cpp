/*
 * Decides when a night object switches. EnableLight starts the task from DoEnableLight, which in
 * the subclasses waits in SwitchAfter and then calls DoEnableLightImmediately. An object stays
 * registered while it is disabled, so it still receives switches, without a delay.
 */
#include "rendering/night/NightObject.h"

#include "engine/maths/Random.h"
#include "engine/tasks/Scheduler.h"
#include "rendering/night/LightingMgr.h"

namespace Qelt::Light {

REGISTER_TYPE(NightObject);

void NightObject::Describe(Fields& fields) { fields.Field("m_LightOnRandomTime", &NightObject::m_LightOnRandomTime); }

void NightObject::WhenEnabled() {
    LightingMgr& lighting = LightingMgr::GetInstance();
    // Runs at each enabling. The manager ignores duplicates.
    lighting.RegisterNightObject(this);
    if (lighting.IsNight) EnableLight(true);
}

void NightObject::EnableLight(bool enable) {
    // Without this, an older task with a longer delay could finish last and undo the newer switch.
    if (pending_) Scheduler::Stop(std::exchange(pending_, nullptr));
    if (!IsRunning()) return DoEnableLightImmediately(enable);
    if (m_LightOnRandomTime < 0) m_LightOnRandomTime = 1;
    // A limit of 3 gives a delay between 0 and 3 seconds.
    pending_ = StartTask(DoEnableLight(enable, Random::Range(0.0f, m_LightOnRandomTime)));
}

Task NightObject::DoEnableLight(bool /*enable*/, float /*delay*/) { co_await Wait::NextFrame(); }

Task NightObject::SwitchAfter(bool enable, float delay) {
    co_await Wait::Seconds(delay);
    DoEnableLightImmediately(enable);
}

}  // namespace Qelt::Light
