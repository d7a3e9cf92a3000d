#pragma once

#include <string>
#include <vector>

namespace Qelt::Map {

/// Converts between camera heights and zooms. Each LOD has a band of camera heights. The integer part of a zoom is the
/// LOD, and the fraction is the position within the LOD's band. The last band ends at the camera's maximum height.
class MapLODManager {
public:
    struct LOD {
        /// The camera height at which the LOD's band begins.
        float cameraHeight = 0;
        float viewWidth = 0;
        float viewHeight = 0;
        std::vector<std::string> displayingUnits;

        void SetDisplayingUnitCount(int newCount) {
            if (newCount >= 0) displayingUnits.resize(newCount);
        }
    };

    /// `lods` must be sorted by height. If it is empty, there is one LOD at height 0.
    explicit MapLODManager(std::vector<LOD> lods = {});

    int lodCount() const { return static_cast<int>(lods_.size()); }
    LOD* GetLOD(int lod) { return lod >= 0 && lod < lodCount() ? &lods_[lod] : nullptr; }
    /// Changes the number of LODs to `newCount`, or to 1 if `newCount` is less. The change resets all values of the
    /// existing LODs except their heights. The height of each new LOD is 100 more than the height of the previous LOD.
    void SetLODCount(int newCount);

    /// Returns 0 below the first LOD. Above the camera's maximum height, the result may be greater than `lodCount()`.
    float GetZoom(float cameraHeight) const;
    float GetCameraHeight(float zoom) const;

private:
    float UpperHeightOf(int lod) const;

    std::vector<LOD> lods_;
};

}  // namespace Qelt::Map
