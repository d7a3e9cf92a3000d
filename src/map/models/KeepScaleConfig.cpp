/*
 * Turns a camera height into a growth factor by comparing the width of the view there with the
 * width at a reference height. `GrowthAt` does not clamp, so a caller that wants growth to stop at
 * the ends of the band must pass the height through `ClampHeight` first.
 */
#include "map/models/KeepScaleConfig.h"

#include "base/FieldCodecs.h"
#include "map/kernel/CameraRig.h"

namespace Qelt::Map {

REGISTER_TYPE(KeepScaleConfig);

void KeepScaleConfig::Describe(Fields& fields) {
    fields.Field("cameraFovWhenScaleIsOne", &KeepScaleConfig::cameraFovWhenScaleIsOne);
    fields.Field("cameraHeightWhenScaleIsBaseScale", &KeepScaleConfig::cameraHeightWhenScaleIsBaseScale);
    fields.Field("cameraBaseScale", &KeepScaleConfig::cameraBaseScale);
    fields.Field("maximumCameraHeight", &KeepScaleConfig::maximumCameraHeight);
    fields.Field("minimumCameraHeight", &KeepScaleConfig::minimumCameraHeight);
    fields.Field("maximumCameraHeightWhenCityIsInCenter", &KeepScaleConfig::maximumCameraHeightWhenCityIsInCenter);
}

float KeepScaleConfig::ClampHeight(float height) const {
    return Maths::Clamp(height, minimumCameraHeight, maximumCameraHeight);
}

float KeepScaleConfig::PlaceInBand(float height) const {
    return Maths::InverseLerp(minimumCameraHeight, maximumCameraHeight, height);
}

float KeepScaleConfig::GrowthAt(float height) const {
    const float view = Utils::CalculateViewportWidth(CameraRig::Get().GetFOVAtHeight(height)) * height;
    // If the field of view is 40 at both heights, the widths cancel out and only the heights
    // count: with the default values, height 15 gives 15 / 18, about 0.83.
    const float growth =
        view / (Utils::CalculateViewportWidth(cameraFovWhenScaleIsOne) * cameraHeightWhenScaleIsBaseScale);
    return std::isfinite(growth) ? growth : 1;
}

}  // namespace Qelt::Map
