#pragma once

#include "base/Describe.h"
#include "engine/object/Asset.h"

namespace Qelt::Map {

/// A band of camera heights in which objects grow as the camera rises, so that they keep about the same size on the
/// screen. The reference height is `cameraHeightWhenScaleIsBaseScale`.
class KeepScaleConfig final : public Asset {
public:
    static void Describe(Fields& fields);

    float cameraFovWhenScaleIsOne = 40;
    float cameraHeightWhenScaleIsBaseScale = 18;
    /// The scale of a layer's objects at the reference height. Ignored by `KeepScale` components, which use the scale
    /// of their own object.
    float cameraBaseScale = 1;
    float maximumCameraHeight = 18;
    float minimumCameraHeight = 15;
    float maximumCameraHeightWhenCityIsInCenter = 16.6f;

    float ClampHeight(float height) const;
    /// Returns 0 at the lower end of the band and 1 at the upper end.
    float PlaceInBand(float height) const;
    /// The width of the camera's view at this height, divided by the width at the reference height. Returns 1 if the
    /// width at the reference height is 0.
    float GrowthAt(float height) const;
};

}  // namespace Qelt::Map
