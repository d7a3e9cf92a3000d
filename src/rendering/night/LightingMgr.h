#pragma once

#include <vector>

#include "engine/maths/Color.h"
#include "engine/object/Ref.h"

namespace Qelt::Light {

class LightingUpdater;
class NightObject;

/// Switches a scene between day and night. The scene needs one `LightingUpdater` and can contain any number of
/// `NightObject`s. To start the night, call:
///
///     LightingMgr& lighting = LightingMgr::GetInstance();
///     lighting.UpdateLighting(dayAmbient, sun, 0.4f, nightAmbient, moon, 0.2f, seconds, /*timeDelta=*/0);
///     lighting.EnableNight(true);
///
/// Lit shaders use the scene's lights. The shaders "Night/Ground" and "Night/Sprite" use the global colour
/// "_NightColor" instead.
class LightingMgr {
public:
    static LightingMgr& GetInstance();

    /// Night objects read this field when they are enabled. To switch existing objects, call `EnableNight`.
    bool IsNight = false;
    /// The updater that was created last.
    Ref<Light::LightingUpdater> LightingUpdater;

    /// Does nothing if the object is already registered.
    void RegisterNightObject(Ref<NightObject> obj);
    const std::vector<Ref<NightObject>>& NightObjects() const { return mNightObjects; }

    /// Calls `NightObject::EnableLight` on all registered objects.
    void EnableNight(bool enable);
    /// Sets the source values immediately and starts a blend to the target values, which replaces a running blend. The
    /// blend takes `timeInterval` seconds, of which the first `timeDelta` are skipped. Logs an error and does nothing
    /// if the scene has no updater or the updater has no light.
    void UpdateLighting(Color sourceAmbientColor, Color sourceDirectionColor, float sourceDirectionIntensity,
                        Color targetAmbientColor, Color targetDirectionColor, float targetDirectionIntensity,
                        float timeInterval, float timeDelta);

private:
    std::vector<Ref<NightObject>> mNightObjects;
};

}  // namespace Qelt::Light
