#pragma once

#include "base/Describe.h"
#include "engine/object/Asset.h"

namespace Qelt::Map {

/// Within a band of camera heights, objects grow so that they keep the size on the screen that they have from the
/// reference height.
class KeepScaleConfig final : public Asset {
public:
    static void Describe(Fields& fields);

    float cameraFovWhenScaleIsOne = 40;
    float cameraHeightWhenScaleIsBaseScale = 18;
    /// The scale at the reference height, for a layer's objects. A component's own object brings its own.
    float cameraBaseScale = 1;
    float maximumCameraHeight = 18;
    float minimumCameraHeight = 15;
    float maximumCameraHeightWhenCityIsInCenter = 16.6f;

    float ClampHeight(float height) const;
    /// From 0 at the lower end of the band to 1 at the upper.
    float PlaceInBand(float height) const;
    /// How much wider the camera's view is from this height than from the reference; 1 if the reference has no view.
    float GrowthAt(float height) const;
};

}  // namespace Qelt::Map
