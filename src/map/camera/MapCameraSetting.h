#pragma once

#include <optional>
#include <string>
#include <vector>

#include "base/Json.h"
#include "engine/object/Ref.h"
#include "map/models/KeepScaleConfig.h"

namespace Qelt::Map {

struct CameraHeightSetting {
    std::string name;
    /// To the ground, along the line of sight.
    float viewDistance = 0;
    float cameraHeight = 0;
    float fov = 0;
    /// The zoom amount: distance times field of view. Zooming multiplies it.
    float dxf = 0;
};

/// Named heights of the camera, rising, each with its field of view. Its numbers are texts:
///
///     {"camera_heights": [{"name": "min", "height": "12", "fov": "30"}, ...],
///      "building_lod_scale": {"min": "min", "max": "max", "camera_height_when_city_is_at_center": "15"}}
class MapCameraSetting {
public:
    struct Lens {
        float dist;
        float fov;
    };

    MapCameraSetting() = default;
    MapCameraSetting(const MapCameraSetting&) = delete;
    ~MapCameraSetting() { DestroyNow(buildingScaleConfig_); }

    /// A missing file changes nothing. What is wrong in one is logged and skipped.
    void Load(const std::string& filePath);
    void Read(std::string_view text, float pitch);

    bool IsEmpty() const { return heights_.empty(); }
    /// Null if no entry has the name.
    const CameraHeightSetting* GetCameraHeightSetting(std::string_view name) const;
    float GetCameraDXF(std::string_view name) const;
    /// The height of the entry "min", or else of the first; 0 without entries.
    float cameraMinHeight() const { return Lowest().cameraHeight; }
    /// The height of the entry "max", or else of the last; 0 without entries.
    float cameraMaxHeight() const { return Highest().cameraHeight; }
    /// The height of the entry "world_min", or else of the first; 0 without entries.
    float GetOutofCityCameraHeight() const;
    Ref<KeepScaleConfig> buildingScaleConfig() const { return buildingScaleConfig_; }

    /// Without entries, the field of view that the camera has.
    float GetFOVAtHeight(float cameraHeight) const;
    void SetCameraFOV(float currentCameraHeight) const;

    // At the camera's present pitch.
    const CameraHeightSetting* GetCameraSettingFromHeight(float height) const;
    float GetCameraDXFFromHeight(float height) const;

    /// `dxf`, the zoom amount, is kept between that of the lowest and the highest height.
    std::optional<Lens> GetDistFovByDxf(float dxf) const;
    /// The lens on the straight way between two whose amount is `dxf`; nothing if that is not between theirs.
    static std::optional<Lens> GetDistFovWithTwoCameraInfo(Lens low, Lens high, double dxf);

private:
    void ReadHeights(const Json::Array& entries, float pitch);
    void ReadBuildingScale(const Json& scale);
    const CameraHeightSetting& Lowest() const;
    const CameraHeightSetting& Highest() const;

    std::vector<CameraHeightSetting> heights_;
    Ref<KeepScaleConfig> buildingScaleConfig_;
};

}  // namespace Qelt::Map
