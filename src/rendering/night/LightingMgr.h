#pragma once

#include <vector>

#include "engine/maths/Color.h"
#include "engine/object/Ref.h"

namespace Qelt::Light {

class LightingUpdater;
class NightObject;

/// Turns a scene from day to night and back. The scene holds one `LightingUpdater` and any number of `NightObject`s,
/// and its host gives the two orders:
///
///     LightingMgr& lighting = LightingMgr::GetInstance();
///     lighting.UpdateLighting(dayAmbient, sun, 0.4f, nightAmbient, moon, 0.2f, seconds, /*timeDelta=*/0);
///     lighting.EnableNight(true);
///
/// Lit shaders follow the lights by themselves; those of "Shaders/Night" follow the colour "_NightColor".
class LightingMgr {
public:
    static LightingMgr& GetInstance();

    /// Writing it switches nothing, but objects that are enabled later go by it.
    bool IsNight = false;
    /// The updater that was created last.
    Ref<Light::LightingUpdater> LightingUpdater;

    /// Registering an object once is enough; more often does no harm.
    void RegisterNightObject(Ref<NightObject> obj);
    const std::vector<Ref<NightObject>>& NightObjects() const { return mNightObjects; }

    /// Switches every night object, and forgets those that were destroyed.
    void EnableNight(bool enable);
    /// Shows the source at once and blends to the target, in place of a blend that is running. `timeDelta` of the
    /// `timeInterval` seconds count as passed. Logs an error in a scene without an updater and its light.
    void UpdateLighting(Color sourceAmbientColor, Color sourceDirectionColor, float sourceDirectionIntensity,
                        Color targetAmbientColor, Color targetDirectionColor, float targetDirectionIntensity,
                        float timeInterval, float timeDelta);

private:
    std::vector<Ref<NightObject>> mNightObjects;
};

}  // namespace Qelt::Light
