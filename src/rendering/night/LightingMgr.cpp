/*
 * Keeps the list of night objects and the day or night flag, and hands lighting values to the
 * scene's updater. Night objects add themselves when they are enabled, and EnableNight passes each
 * switch on to them. UpdateLighting copies its arguments into the updater and starts the blend
 * there. Neither of these two calls triggers the other.
 */
#include "rendering/night/LightingMgr.h"

#include <algorithm>

#include "base/Immortal.h"
#include "base/Log.h"
#include "rendering/night/LightingUpdater.h"
#include "rendering/night/NightObject.h"

namespace Qelt::Light {

LightingMgr& LightingMgr::GetInstance() {
    static Immortal<LightingMgr> instance;
    return *instance;
}

void LightingMgr::RegisterNightObject(Ref<NightObject> obj) {
    if (std::ranges::find(mNightObjects, obj) == mNightObjects.end()) mNightObjects.push_back(obj);
}

void LightingMgr::EnableNight(bool enable) {
    // Set before the loop: an object that registers during the loop is missing from the copy, and
    // reads this flag to switch itself on.
    IsNight = enable;
    // Iterate over a copy, because switching an object may register more objects.
    for (const Ref<NightObject>& object : std::vector(mNightObjects))
        if (object) object->EnableLight(enable);
    std::erase_if(mNightObjects, [](const Ref<NightObject>& object) { return !object; });
}

void LightingMgr::UpdateLighting(Color sourceAmbientColor, Color sourceDirectionColor, float sourceDirectionIntensity,
                                 Color targetAmbientColor, Color targetDirectionColor, float targetDirectionIntensity,
                                 float timeInterval, float timeDelta) {
    if (!LightingUpdater || !LightingUpdater->m_DirectionLight) {
        Log::Error("The lighting cannot be blended: the scene has no LightingUpdater with an m_DirectionLight");
        return;
    }
    auto& updater = *LightingUpdater;
    updater.m_SourceAmbientColor = sourceAmbientColor;
    updater.m_SourceDirectionColor = sourceDirectionColor;
    updater.m_SourceDirectionIntensity = sourceDirectionIntensity;
    updater.m_TargetAmbientColor = targetAmbientColor;
    updater.m_TargetDirectionColor = targetDirectionColor;
    updater.m_TargetDirectionIntensity = targetDirectionIntensity;
    updater.m_TimeInterval = timeInterval;
    updater.m_TimeDelta = timeDelta;
    // Must come last, because it applies the source values at once and, if the interval is not
    // positive, the target values too.
    updater.BeginBlend();
}

}  // namespace Qelt::Light
