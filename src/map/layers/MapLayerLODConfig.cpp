#include "map/layers/MapLayerLODConfig.h"

namespace Qelt::Map {

void MapLayerLODConfig::SetLODCount(int newCount) {
    while (lodCount() < newCount) {
        lodConfigs_.push_back({.changeZoom = GetLODChangeZoom(lodCount() - 1, /*considerThreshold=*/false) + 1});
    }
    if (newCount >= 0) lodConfigs_.resize(newCount);
}

int MapLayerLODConfig::GetLODLevel(int currentLOD, float zoom) const {
    const int reached = GetLODFromZoom(zoom);
    if (reached < 0 || IsInLODThreshold(currentLOD, zoom)) return currentLOD;
    if (reached == currentLOD || currentLOD == -1) return reached;
    // Select `reached` only if the zoom is at least `changeZoomThreshold` above `changeZoom`. Otherwise, select the
    // next lower LOD, if any, even if `currentLOD` is higher than `reached`.
    const LOD& lod = lodConfigs_[reached];
    return zoom - lod.changeZoom < lod.changeZoomThreshold ? std::max(reached - 1, 0) : reached;
}

bool MapLayerLODConfig::IsInLODThreshold(int lod, float zoom) const {
    const LOD* level = Find(lod);
    return level && zoom >= level->changeZoom && zoom <= level->changeZoom + level->changeZoomThreshold;
}

int MapLayerLODConfig::GetLODFromZoom(float zoom) const {
    int lod = lodCount() - 1;
    while (lod >= 0 && !(zoom >= lodConfigs_[lod].changeZoom)) --lod;
    return lod;
}

float MapLayerLODConfig::GetLODChangeZoom(int lodIdx, bool considerThreshold) const {
    const LOD* level = Find(lodIdx);
    return level ? level->changeZoom + (considerThreshold ? level->changeZoomThreshold : 0) : 0;
}

}  // namespace Qelt::Map
