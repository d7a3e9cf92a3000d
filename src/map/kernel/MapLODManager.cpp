/*
 * Converts heights to zooms and back by linear interpolation within one LOD's band. Both
 * directions take the band's end from `UpperHeightOf`, so they must keep using the same limits to
 * remain inverse. The last band depends on the camera rig, so its zooms shift if the rig's height
 * range changes.
 */
#include "map/kernel/MapLODManager.h"

#include "map/kernel/CameraRig.h"

namespace Qelt::Map {

MapLODManager::MapLODManager(std::vector<LOD> lods) : lods_(std::move(lods)) {
    if (lods_.empty()) lods_.emplace_back();
}

void MapLODManager::SetLODCount(int newCount) {
    constexpr float kNewBandHeight = 100;
    if (newCount == lodCount()) return;
    std::vector<LOD> resized;
    for (int lod = 0; lod < std::max(newCount, 1); ++lod) {
        resized.push_back({lod < lodCount() ? lods_[lod].cameraHeight : resized.back().cameraHeight + kNewBandHeight});
    }
    lods_ = std::move(resized);
}

float MapLODManager::GetZoom(float cameraHeight) const {
    // The search runs from the top. With LODs at 0, 100 and 200, height 150 stops at LOD 1 and
    // gives 1.5.
    for (int lod = lodCount() - 1; lod >= 0; --lod) {
        const float lower = lods_[lod].cameraHeight;
        // Written as a negation so that NaN matches no band and gives zoom 0.
        if (!(lower <= cameraHeight)) continue;
        const float band = UpperHeightOf(lod) - lower;
        if (Maths::Approximately(band, 0)) return static_cast<float>(std::min(lod + 1, lodCount() - 1));
        return lod + (cameraHeight - lower) / band;
    }
    return 0;
}

float MapLODManager::GetCameraHeight(float zoom) const {
    const int lod = std::clamp(Maths::FloorToInt(zoom), 0, lodCount() - 1);
    return Maths::Lerp(lods_[lod].cameraHeight, UpperHeightOf(lod), zoom - lod);
}

float MapLODManager::UpperHeightOf(int lod) const {
    return lod + 1 < lodCount() ? lods_[lod + 1].cameraHeight : CameraRig::Get().heightRange.y;
}

}  // namespace Qelt::Map
