#pragma once

#include <string>
#include <vector>

namespace Qelt::Map {

/// Converts between camera heights and zooms. Each LOD has a band of camera heights. The integer part of a zoom is the
/// LOD, and the fraction is the position within its band. The last band ends at the camera's maximum height.
class MapLODManager {
public:
    struct LOD {
        /// The lowest camera height at which this LOD is used.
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
    /// Returns null if there is no such LOD.
    LOD* GetLOD(int lod) { return lod >= 0 && lod < lodCount() ? &lods_[lod] : nullptr; }
    /// Changes the number of LODs to `newCount`, or to 1 if `newCount` is less. The change resets all values of the
    /// existing LODs except their heights. Each new LOD begins 100 above the previous one.
    void SetLODCount(int newCount);

    /// Returns 0 below the height of the first LOD. Above the heights of the last LOD, the zoom continues to increase.
    float GetZoom(float cameraHeight) const;
    float GetCameraHeight(float zoom) const;

private:
    float UpperHeightOf(int lod) const;

    std::vector<LOD> lods_;
};

}  // namespace Qelt::Map
