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
    /// The distance to the ground along the view direction.
    float viewDistance = 0;
    float cameraHeight = 0;
    float fov = 0;
    /// The zoom amount: `viewDistance` times `fov`.
    float dxf = 0;
};

/// Named camera heights in ascending order, each with a field of view. In the file, numbers are texts:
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

    /// Does nothing if the file is missing. Logs and skips invalid entries.
    void Load(const std::string& filePath);
    void Read(std::string_view text, float pitch);

    bool IsEmpty() const { return heights_.empty(); }
    /// Returns null if there is no such entry.
    const CameraHeightSetting* GetCameraHeightSetting(std::string_view name) const;
    float GetCameraDXF(std::string_view name) const;
    /// The height of the entry "min", else of the first entry. 0 if there are no entries.
    float cameraMinHeight() const { return Lowest().cameraHeight; }
    /// The height of the entry "max", else of the last entry. 0 if there are no entries.
    float cameraMaxHeight() const { return Highest().cameraHeight; }
    /// The height of the entry "world_min", else the minimum height.
    float GetOutofCityCameraHeight() const;
    Ref<KeepScaleConfig> buildingScaleConfig() const { return buildingScaleConfig_; }

    /// Returns the camera's present field of view if there are no entries.
    float GetFOVAtHeight(float cameraHeight) const;
    void SetCameraFOV(float currentCameraHeight) const;

    // The following two functions use the camera's present pitch.
    const CameraHeightSetting* GetCameraSettingFromHeight(float height) const;
    float GetCameraDXFFromHeight(float height) const;

    /// Returns the distance and the field of view for the zoom amount `dxf`, which is clamped to the amounts of the
    /// lowest and the highest entry.
    std::optional<Lens> GetDistFovByDxf(float dxf) const;
    /// Interpolates between `low` and `high`, and returns the lens for which `dist` * `fov` is `dxf`. Returns nothing
    /// if `dxf` is less than this product for `low`, or greater than this product for `high`.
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
