/*
 * Picks the config whose band fits the camera height, clamps the height to that band and
 * multiplies the growth there by the base scale. The result is kept in `currentScaleFactor_`, so
 * that objects appearing between camera moves get the same factor as those already shown.
 */
#include "map/models/KeepScaleUpdater.h"

#include <algorithm>

#include "map/kernel/CameraRig.h"
#include "map/kernel/Map.h"

namespace Qelt::Map {

float KeepScaleUpdater::UpdateObjectScaleAtHeight() {
    const float height = Map::Current().GetCameraHeight();
    // Tests the whole range of the move, not just its end. A jump from 30 to 10 ends outside a
    // band of 15 to 18 but still passes it, so the objects must get the scale of the band's lower
    // end.
    const auto [lower, upper] = std::minmax(height, CameraRig::Get().lastHeight);
    const bool passesBand = std::ranges::any_of(configs_, [&](const auto& config) {
        return config && lower <= config->maximumCameraHeight && upper >= config->minimumCameraHeight;
    });
    return passesBand ? UpdateFactorAt(height) : 0;
}

float KeepScaleUpdater::FactorForNewObjects() {
    return currentScaleFactor_ != 0 ? currentScaleFactor_ : UpdateFactorAt(Map::Current().GetCameraHeight());
}

float KeepScaleUpdater::UpdateFactorAt(float height) {
    const int band = BandFor(height);
    if (band < 0) return 0;
    return currentScaleFactor_ = GetScaleAtHeight(band, configs_[band]->ClampHeight(height));
}

int KeepScaleUpdater::BandFor(float height) const {
    int nearest = -1;
    for (int index = 0; index < std::ssize(configs_); ++index) {
        const Ref<KeepScaleConfig>& config = configs_[index];
        if (!config) continue;
        if (config->ClampHeight(height) == height) return index;
        // With bands of 15 to 18 and 25 to 30, height 20 keeps index 0, and the caller then clamps
        // the height to 18.
        if (nearest < 0 || height > config->maximumCameraHeight) nearest = index;
    }
    return nearest;
}

float KeepScaleUpdater::CalculateViewportWidth(float fov) { return Utils::CalculateViewportWidth(fov); }

float KeepScaleUpdater::GetScaleAtHeight(int idx, float cameraHeight) const {
    const KeepScaleConfig& config = *configs_.at(idx);
    return config.cameraBaseScale * config.GrowthAt(cameraHeight);
}

}  // namespace Qelt::Map
