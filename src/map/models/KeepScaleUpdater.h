#pragma once

#include <vector>

#include "map/models/KeepScaleConfig.h"

namespace Qelt::Map {

/// One scale factor for all objects of a layer. A factor of 0 means that they are to stay as they are.
class KeepScaleUpdater {
public:
    /// Empty entries are passed over.
    explicit KeepScaleUpdater(std::vector<Ref<KeepScaleConfig>> scaleConfigs) : configs_(std::move(scaleConfigs)) {}

    /// Takes the factor from the band that the camera is in, or has left last. It is 0 while the camera stays beyond
    /// the bands.
    float UpdateObjectScaleAtHeight();
    /// The latest factor that was not 0.
    float currentScaleFactor() const { return currentScaleFactor_; }
    /// For objects that appear: the current factor, or that of the nearest band if the camera has passed none yet. It
    /// is 0 only without any band.
    float FactorForNewObjects();
    float GetScaleAtHeight(int idx, float cameraHeight) const;
    float CalculateObjectScale(int idx, float cameraHeight) const { return GetScaleAtHeight(idx, cameraHeight); }
    /// The width of the map camera's near plane at this vertical field of view.
    static float CalculateViewportWidth(float fov);

private:
    float TakeFactorAt(float height);
    /// The first band that holds the height, or else the nearest below it, if there is one. -1 without any band.
    int BandFor(float height) const;

    std::vector<Ref<KeepScaleConfig>> configs_;
    float currentScaleFactor_ = 0;
};

}  // namespace Qelt::Map
