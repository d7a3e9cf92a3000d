#include "map/models/KeepScaleUpdater.h"

#include "map/kernel/CameraRig.h"
#include "map/kernel/Map.h"

namespace Qelt::Map {

float KeepScaleUpdater::UpdateObjectScaleAtHeight() {
    const float height = Map::Current().GetCameraHeight();
    const auto [lower, upper] = std::minmax(height, CameraRig::Get().lastHeight);
    for (int index = 0; index < std::ssize(configs_); ++index) {
        const Ref<KeepScaleConfig>& config = configs_[index];
        if (!config || lower > config->maximumCameraHeight || upper < config->minimumCameraHeight) continue;
        return currentScaleFactor_ = GetScaleAtHeight(index, config->ClampHeight(height));
    }
    return 0;
}

float KeepScaleUpdater::CalculateViewportWidth(float fov) { return Utils::CalculateViewportWidth(fov); }

float KeepScaleUpdater::GetScaleAtHeight(int idx, float cameraHeight) const {
    const KeepScaleConfig& config = *configs_.at(idx);
    return config.cameraBaseScale * config.GrowthAt(cameraHeight);
}

}  // namespace Qelt::Map
