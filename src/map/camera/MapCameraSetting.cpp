/*
 * Reads named camera heights from JSON and answers questions about the field of view, the view
 * distance and their product, dxf, at a given height or zoom amount. Load passes the file's text
 * and the camera's pitch to Read, which fills heights_ first and then the building scale, whose
 * limits are names of heights. Entries are accepted only in ascending order of height, and the
 * later searches and interpolations build on that order. The distances are computed once, with the
 * pitch at reading time.
 */
#include "map/camera/MapCameraSetting.h"

#include <algorithm>

#include "base/Format.h"
#include "base/Immortal.h"
#include "base/Log.h"
#include "engine/scene/SceneObject.h"
#include "map/file/MapModuleResourceMgr.h"
#include "map/geometry/Numbers.h"
#include "map/geometry/Projection.h"
#include "map/kernel/CameraRig.h"

namespace Qelt::Map {

namespace {

// An exclusive limit: an entry with exactly this height is rejected.
constexpr float kMaxHeight = 1e6f;

// Without a camera the pitch counts as 90 degrees, so settings can be read before a camera exists.
float PitchOfCamera() {
    const Ref<Camera> camera = CameraRig::Get().camera;
    return camera ? camera->Owner().EulerAngles().x : 90;
}

// A value that is not a JSON string becomes an empty text. Numbers in the file must therefore be
// quoted, as in "height": "12".
std::string TextAt(const Json& entry, std::string_view key) {
    return entry[key].IsString() ? entry[key].AsString() : "";
}

// Unreadable, infinite and NaN values become 0. ReadHeights rejects 0 for a height or a field of
// view, so such an entry is dropped there.
float NumberAt(const Json& entry, std::string_view key) {
    const float number = Utils::ParseFloat(TextAt(entry, key)).value_or(0);
    return std::isfinite(number) ? number : 0;
}

}  // namespace

void MapCameraSetting::Load(const std::string& filePath) {
    const std::optional<Bytes> file = Utils::GetBytes(filePath);
    if (file && !file->empty()) Read(AsText(*file), PitchOfCamera());
}

void MapCameraSetting::Read(std::string_view text, float pitch) {
    const Result<Json> json = Json::Parse(text);
    if (!json || !json->IsObject()) return Log::Error("The camera settings are no JSON object. " + json.Error());
    // The heights must be read before the building scale, which looks up its limits among them.
    if (const Json& heights = (*json)["camera_heights"]; heights.IsArray()) ReadHeights(heights.AsArray(), pitch);
    if (const Json& scale = (*json)["building_lod_scale"]; scale.IsObject()) ReadBuildingScale(scale);
}

void MapCameraSetting::ReadHeights(const Json::Array& entries, float pitch) {
    for (const Json& entry : entries) {
        CameraHeightSetting height{TextAt(entry, "name"), 0, NumberAt(entry, "height"), NumberAt(entry, "fov")};
        height.viewDistance = Utils::HeightToViewDistance(pitch, height.cameraHeight);
        // For example, a distance of 20 and a field of view of 30 give a dxf of 600.
        height.dxf = height.viewDistance * height.fov;
        // The comparison is with the last accepted entry, and equal heights may follow each other.
        // Of the heights 12, 30, 20 and 40, the 20 is skipped and the 40 is kept. GetFOVAtHeight
        // needs this order for its binary search.
        const bool rises =
            height.cameraHeight > 0 && (heights_.empty() || height.cameraHeight >= heights_.back().cameraHeight);
        if (entry["name"].IsString() && rises && height.cameraHeight < kMaxHeight && height.fov > 0 &&
            height.fov < 180) {
            heights_.push_back(std::move(height));
        } else {
            Log::Error(Format("The camera height \"{0}\" is unusable and skipped", height.name));
        }
    }
}

void MapCameraSetting::ReadBuildingScale(const Json& scale) {
    const CameraHeightSetting* low = GetCameraHeightSetting(TextAt(scale, "min"));
    const CameraHeightSetting* high = GetCameraHeightSetting(TextAt(scale, "max"));
    // Returning before the exchange keeps an earlier configuration if one of the names is unknown.
    if (!low || !high)
        return Log::Error("The camera settings lack a height of \"building_lod_scale\". Buildings keep their size");

    // This object owns the configuration, so the one being replaced is destroyed here and the last
    // one in the destructor.
    DestroyNow(std::exchange(buildingScaleConfig_, Asset::Create<KeepScaleConfig>()));
    buildingScaleConfig_->cameraFovWhenScaleIsOne = low->fov;
    buildingScaleConfig_->minimumCameraHeight = low->cameraHeight;
    buildingScaleConfig_->maximumCameraHeight = high->cameraHeight;
    buildingScaleConfig_->cameraHeightWhenScaleIsBaseScale = NumberAt(scale, "camera_height_when_city_is_at_center");
}

// If a name occurs twice, the first entry wins. The pointer leads into heights_ and can dangle
// once Read adds more entries.
const CameraHeightSetting* MapCameraSetting::GetCameraHeightSetting(std::string_view name) const {
    const auto found = std::ranges::find(heights_, name, &CameraHeightSetting::name);
    return found == heights_.end() ? nullptr : &*found;
}

const CameraHeightSetting& MapCameraSetting::Lowest() const {
    const CameraHeightSetting* named = GetCameraHeightSetting("min");
    // Stands in when there are no entries, so that a reference can be returned. Its numbers are 0.
    static Immortal<const CameraHeightSetting> none;
    return named ? *named : heights_.empty() ? *none : heights_.front();
}

const CameraHeightSetting& MapCameraSetting::Highest() const {
    const CameraHeightSetting* named = GetCameraHeightSetting("max");
    return named ? *named : heights_.empty() ? Lowest() : heights_.back();
}

float MapCameraSetting::GetCameraDXF(std::string_view name) const {
    const CameraHeightSetting* named = GetCameraHeightSetting(name);
    return named ? named->dxf : 0;
}

float MapCameraSetting::GetOutofCityCameraHeight() const {
    const CameraHeightSetting* named = GetCameraHeightSetting("world_min");
    return named ? named->cameraHeight : cameraMinHeight();
}

float MapCameraSetting::GetFOVAtHeight(float cameraHeight) const {
    if (heights_.empty()) return CameraRig::Get().camera ? CameraRig::Get().camera->fieldOfView : 0;
    // Finds the first entry that is strictly higher than cameraHeight. The entry before it is at
    // or below cameraHeight, so the two heights differ and the interpolation does not divide by
    // zero, even if heights repeat.
    const auto above = std::ranges::upper_bound(heights_, cameraHeight, {}, &CameraHeightSetting::cameraHeight);
    if (above == heights_.begin()) return above->fov;
    const CameraHeightSetting& below = *std::prev(above);
    if (above == heights_.end()) return below.fov;
    // With a field of view of 30 at height 10 and 40 at height 20, a height of 15 lies halfway and
    // gives 35.
    return Maths::Mix(below.fov, above->fov, Maths::InverseLerp(below.cameraHeight, above->cameraHeight, cameraHeight));
}

// Takes the value from the rig's GetFOVAtHeight, not from the function of this class. The rig must
// have a camera.
void MapCameraSetting::SetCameraFOV(float currentCameraHeight) const {
    CameraRig::Get().camera->fieldOfView = CameraRig::Get().GetFOVAtHeight(currentCameraHeight);
}

// Matches by view distance. An entry's distance was fixed at reading time, so an entry is found by
// its own height as long as the pitch has not changed since.
const CameraHeightSetting* MapCameraSetting::GetCameraSettingFromHeight(float height) const {
    const float distance = Utils::HeightToViewDistance(PitchOfCamera(), height);
    const auto found = std::ranges::find_if(
        heights_, [&](const CameraHeightSetting& entry) { return Maths::Approximately(entry.viewDistance, distance); });
    return found == heights_.end() ? nullptr : &*found;
}

float MapCameraSetting::GetCameraDXFFromHeight(float height) const {
    if (const CameraHeightSetting* entry = GetCameraSettingFromHeight(height)) return entry->dxf;
    return Utils::HeightToViewDistance(PitchOfCamera(), height) * GetFOVAtHeight(height);
}

std::optional<MapCameraSetting::Lens> MapCameraSetting::GetDistFovByDxf(float dxf) const {
    const auto lensOf = [](const CameraHeightSetting& entry) { return Lens{entry.viewDistance, entry.fov}; };
    if (heights_.empty()) return std::nullopt;
    if (dxf <= Lowest().dxf) return lensOf(Lowest());
    if (dxf >= Highest().dxf) return lensOf(Highest());
    for (size_t upper = 1; upper < heights_.size(); ++upper) {
        // The stored dxf was rounded to float and can lie slightly above the product computed in
        // double below, so an exact hit is answered before the range test could reject it.
        if (dxf == heights_[upper].dxf) return lensOf(heights_[upper]);
        // A pair is skipped unless its products enclose dxf in rising order. The first pair that
        // does so decides.
        if (const auto lens = GetDistFovWithTwoCameraInfo(lensOf(heights_[upper - 1]), lensOf(heights_[upper]), dxf))
            return lens;
    }
    return std::nullopt;
}

// Distance and field of view both change linearly with t, so their product is quadratic. Bisection
// finds a matching t without solving that equation.
std::optional<MapCameraSetting::Lens> MapCameraSetting::GetDistFovWithTwoCameraInfo(Lens low, Lens high, double dxf) {
    constexpr int kHalvings = 24;
    const auto distAt = [&](double t) { return std::lerp(double{low.dist}, double{high.dist}, t); };
    const auto fovAt = [&](double t) { return std::lerp(double{low.fov}, double{high.fov}, t); };
    // Written as a negation so that NaN is rejected too.
    if (!(distAt(0) * fovAt(0) <= dxf && dxf <= distAt(1) * fovAt(1))) return std::nullopt;
    // The search below starts at 0 and adds 1/2, 1/4 and so on, so it can come close to t = 1 but
    // not reach it.
    if (dxf == distAt(1) * fovAt(1)) return high;

    double below = 0;
    for (int halving = 1; halving <= kHalvings; ++halving) {
        const double middle = below + std::ldexp(1.0, -halving);
        // The product at below never exceeds dxf. Between 10 and 20 for the distance and 30 and 40
        // for the field of view, a dxf of 525 accepts t = 0.5 at once, since 15 * 35 = 525. The
        // later steps overshoot, and the result stays 15 and 35.
        if (distAt(middle) * fovAt(middle) <= dxf) below = middle;
    }
    return Lens{static_cast<float>(distAt(below)), static_cast<float>(fovAt(below))};
}

}  // namespace Qelt::Map
