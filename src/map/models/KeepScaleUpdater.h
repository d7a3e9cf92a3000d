#pragma once

#include <vector>

#include "map/models/KeepScaleConfig.h"

namespace Qelt::Map {

/// Computes one scale factor for all objects of a layer. Each config has a band of camera heights in which the objects
/// grow. A factor of 0 means that the objects keep their scale.
class KeepScaleUpdater {
public:
    /// Null entries are ignored.
    explicit KeepScaleUpdater(std::vector<Ref<KeepScaleConfig>> scaleConfigs) : configs_(std::move(scaleConfigs)) {}

    /// Returns the factor for the camera's present height. Returns 0 if the camera's last move was completely outside
    /// the bands.
    float UpdateObjectScaleAtHeight();
    /// The last computed factor, or 0 if there is none.
    float currentScaleFactor() const { return currentScaleFactor_; }
    /// Returns the factor for objects that become visible. If no factor has been computed yet, computes one for the
    /// present camera height. Returns 0 if there is no config.
    float FactorForNewObjects();
    float GetScaleAtHeight(int idx, float cameraHeight) const;
    float CalculateObjectScale(int idx, float cameraHeight) const { return GetScaleAtHeight(idx, cameraHeight); }
    /// The width of the map camera's near plane for this vertical field of view.
    static float CalculateViewportWidth(float fov);

private:
    float UpdateFactorAt(float height);
    /// Returns the index of the first config whose band contains the height. If there is none, returns the index of the
    /// last config whose band is below the height. If there is none either, returns the index of the first config.
    /// Returns -1 if there are no configs.
    int BandFor(float height) const;

    std::vector<Ref<KeepScaleConfig>> configs_;
    float currentScaleFactor_ = 0;
};

}  // namespace Qelt::Map
