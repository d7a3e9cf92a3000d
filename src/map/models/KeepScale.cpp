/*
 * Sets the scale of a scene object from the camera's height and reports when the camera crosses a
 * limit. `SetInitScale` comes first: it measures the object's own scale and stores a first height.
 * `UpdateScaleImpl` then compares the present height with the stored one, raises the events and
 * passes a clamped height to `SetScaleAtHeight`, where the subclasses apply their own formulas.
 * `KeepScaleByUpdate` makes both calls itself, when it is enabled and in its frame update.
 */
#include "map/models/KeepScale.h"

#include "base/FieldCodecs.h"
#include "map/geometry/Tolerance.h"
#include "map/kernel/CameraRig.h"
#include "map/kernel/Map.h"

namespace Qelt::Map {

REGISTER_TYPE(KeepScaleByGrid);
REGISTER_TYPE(KeepScaleBySize);
REGISTER_TYPE(KeepScaleByUpdate);

void KeepScale::Describe(Fields& fields) {
    fields.Field("config", &KeepScale::config);
    fields.Field("mUpScaleThresholdDistance", &KeepScale::upScaleThresholdDistance_);
}

float KeepScale::GetMaxCameraHeightWhenCityIsInCenter() const {
    const Ref<KeepScaleConfig> band = GetScaleConfig();
    return band ? band->maximumCameraHeightWhenCityIsInCenter : 0;
}

Vector2 KeepScale::GetCameraHeightRange() const {
    const Ref<KeepScaleConfig> band = GetScaleConfig();
    return band ? Vector2{band->minimumCameraHeight, band->maximumCameraHeight} : Vector2::Zero();
}

void KeepScale::SetInitScale() {
    if (!Map::currentMap() || !config || !Map::Current().camera()) return;
    MeasureInitScale();
    // If the band starts at 50 and the camera is at 40, this stores 50. The next `UpdateScaleImpl`
    // then sees a fall from 50 to 40 and raises the lower event.
    lastCameraHeight_ = config->ClampHeight(Map::Current().GetCameraHeight());
    SetScaleAtHeight(lastCameraHeight_);
}

void KeepScale::MeasureInitScale() {
    // Measured only once, because later the local scale already contains the camera's effect. The
    // next line starts again from this value, so that the factor of `KeepScaleByGrid` is not
    // applied twice.
    if (measuredScale_ == 0) measuredScale_ = Owner().LocalScale().x;
    prefabInitScale_ = measuredScale_;
}

bool KeepScale::UpdateScaleImpl() {
    const Ref<KeepScaleConfig> band = GetScaleConfig();
    if (!Map::currentMap() || !band) return false;
    const float height = Map::Current().GetCameraHeight();
    // Both heights must be above the limit. With a limit of 100, a move from 90 to 110 still
    // raises the event, a move on to 120 is skipped, and a return to 95 is compared with the
    // stored 110.
    if (Utils::GT(height, upperHeight()) && Utils::GT(lastCameraHeight_, upperHeight())) return false;

    // A listener may update the scale. This must not raise the events again.
    if (!std::exchange(isRaisingEvents_, true)) {
        TriggerScaleEvent(height);
        isRaisingEvents_ = false;
    }
    // Stored after the events, which need the previous height, and without clamping, so that the
    // check above can recognise a camera beyond the limit.
    lastCameraHeight_ = height;
    SetScaleAtHeight(band->ClampHeight(height));
    return true;
}

void KeepScale::TriggerScaleEvent(float cameraHeight) const {
    // Copied first, because a listener that updates the scale changes `lastCameraHeight_` before
    // the upper limit is checked.
    const float last = lastCameraHeight_;
    const float lower = lowerHeight();
    // A last height of 0 means that there is none yet. With a limit of 50 and a camera at 40, the
    // event is then raised although 0 is also below 50.
    if (Utils::LE(cameraHeight, lower) && (last >= lower || last == 0)) {
        passLowerHeightLimit_.Invoke(cameraHeight, false);
    } else if (cameraHeight >= lower && Utils::LE(last, lower)) {
        passLowerHeightLimit_.Invoke(cameraHeight, true);
    }

    const float upper = upperHeight();
    if (Utils::GE(cameraHeight, upper) && Utils::LT(last, upper)) {
        passUpperHeightLimit_.Invoke(cameraHeight, true);
    } else if (Utils::LE(cameraHeight, upper) && Utils::GT(last, upper)) {
        passUpperHeightLimit_.Invoke(cameraHeight, false);
    }
}

float KeepScale::CalculateObjectScaleAtHeight(float cameraHeight) const {
    const Ref<KeepScaleConfig> band = GetScaleConfig();
    return prefabInitScale_ * (band ? band->GrowthAt(cameraHeight) : 1);
}

void KeepScaleByGrid::Describe(Fields& fields) {
    KeepScale::Describe(fields);
    fields.Field("objectResourceRadius", &KeepScaleByGrid::objectResourceRadius);
    fields.Field("objectGridCount", &KeepScaleByGrid::objectGridCount);
    fields.Field("objectMaxSizeInGameRadius", &KeepScaleByGrid::objectMaxSizeInGameRadius);
}

Ref<KeepScaleConfig> KeepScaleByGrid::GetScaleConfig() const { return CameraRig::Get().buildingScaleConfig; }

void KeepScaleByGrid::MeasureInitScale() {
    KeepScale::MeasureInitScale();
    // Fits the model to its grid cells. Four cells of size 1 give a radius of 2, so a model with a
    // radius of 0.5 is enlarged 4 times. If either field is 0, the measured scale stays.
    if (objectResourceRadius != 0 && objectGridCount != 0) prefabInitScale_ *= RadiusOnGrid() / objectResourceRadius;
    // Both end scales build on `prefabInitScale_`, so they must be computed after the factor
    // above.
    objectMinScale_ = CalculateObjectScaleAtHeight(config->minimumCameraHeight);
    objectMaxScale_ = CalculateObjectScaleAtHeight(config->maximumCameraHeight);
}

float KeepScaleByGrid::GetScaleAtHeight(float cameraHeight) const {
    const bool hasMaxSize = objectMaxSizeInGameRadius != 0 && RadiusOnGrid() != 0;
    // With a minimum scale of 3, a grid radius of 2 and a maximum radius of 5, the scale at the
    // upper end is 7.5. The check for 0 also prevents a division by zero.
    const float maxScale = hasMaxSize ? objectMinScale_ * objectMaxSizeInGameRadius / RadiusOnGrid() : objectMaxScale_;
    const Ref<KeepScaleConfig> band = GetScaleConfig();
    return Maths::Lerp(objectMinScale_, maxScale, band ? band->PlaceInBand(cameraHeight) : 0);
}

void KeepScaleByGrid::SetScaleAtHeight(float cameraHeight) {
    Owner().SetLocalScale(Vector3::One() * GetScaleAtHeight(cameraHeight));
}

void KeepScaleBySize::Describe(Fields& fields) {
    KeepScale::Describe(fields);
    fields.Field("maxDeltaScale", &KeepScaleBySize::maxDeltaScale);
    fields.Field("mUseDeltaScale", &KeepScaleBySize::useDeltaScale_);
}

Ref<KeepScaleConfig> KeepScaleBySize::GetScaleConfig() const { return CameraRig::Get().buildingScaleConfig; }

void KeepScaleBySize::SetScaleAtHeight(float cameraHeight) {
    if (!config) return;
    const float delta = useDeltaScale_ ? config->PlaceInBand(cameraHeight) * maxDeltaScale : 0;
    // An own scale of 2, a growth of 1.5 and a delta of 0.1 give 3.3.
    Owner().SetLocalScale(Vector3::One() * (prefabInitScale_ * config->GrowthAt(cameraHeight) * (1 + delta)));
}

void KeepScaleByUpdate::EachFrame() {
    if (Utils::Approximately(lastCameraHeight_, CameraRig::Get().currentHeight)) return;
    // If the component was enabled before there was a map, its scale has not been measured and would be 0.
    if (prefabInitScale_ == 0) SetInitScale();
    // While the camera stays above `upperHeight`, the stored height is not renewed, so this call
    // can recur each frame and return early.
    UpdateScaleImpl();
}

}  // namespace Qelt::Map
