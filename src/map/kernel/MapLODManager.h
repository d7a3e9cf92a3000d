#pragma once

#include <string>
#include <vector>

namespace Qelt::Map {

/// Turns camera heights into zooms and back. The whole part of a zoom is the band of heights that the camera is in, the
/// fraction its place in that band. The last band ends at the camera's greatest height.
class MapLODManager {
public:
    struct LOD {
        /// Where the LOD's band of heights begins.
        float cameraHeight = 0;
        float viewWidth = 0;
        float viewHeight = 0;
        std::vector<std::string> displayingUnits;

        void SetDisplayingUnitCount(int newCount) {
            if (newCount >= 0) displayingUnits.resize(newCount);
        }
    };

    /// The LODs come by rising height. None count as one at height 0.
    explicit MapLODManager(std::vector<LOD> lods = {});

    int lodCount() const { return static_cast<int>(lods_.size()); }
    /// Null for a LOD outside the table.
    LOD* GetLOD(int lod) { return lod >= 0 && lod < lodCount() ? &lods_[lod] : nullptr; }
    /// Keeps only the heights; new bands are 100 high. One band always stays.
    void SetLODCount(int newCount);

    /// 0 below the first LOD's band, and not limited above the last.
    float GetZoom(float cameraHeight) const;
    float GetCameraHeight(float zoom) const;

private:
    float UpperHeightOf(int lod) const;

    std::vector<LOD> lods_;
};

}  // namespace Qelt::Map
