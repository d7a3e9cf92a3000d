#pragma once

#include <vector>

#include "map/file/LayerRecords.h"

namespace Qelt::Map {

/// The LODs of a layer, in ascending order of `changeZoom`. When the zoom increases, a LOD begins at `changeZoom` plus
/// a threshold. When the zoom decreases, the LOD ends at `changeZoom`. The threshold prevents flickering between two
/// LODs.
class MapLayerLODConfig {
public:
    using LOD = config::MapLayerLODConfigItem;

    explicit MapLayerLODConfig(std::vector<LOD> configs = {}) : lodConfigs_(std::move(configs)) {}

    const std::vector<LOD>& lodConfigs() const { return lodConfigs_; }
    int lodCount() const { return static_cast<int>(lodConfigs_.size()); }
    const LOD* Find(int lod) const { return lod >= 0 && lod < lodCount() ? &lodConfigs_[lod] : nullptr; }
    /// Sets the `changeZoom` of each added LOD to that of the previous LOD plus 1.
    void SetLODCount(int newCount);

    /// Returns the LOD for a new zoom. `currentLOD` is the LOD before the change, or -1 to ignore the thresholds.
    int GetLODLevel(int currentLOD, float zoom) const;
    bool IsInLODThreshold(int lod, float zoom) const;
    /// Ignores the thresholds. Returns -1 if the zoom is below the first LOD.
    int GetLODFromZoom(float zoom) const;
    /// Returns 0 if there is no such LOD.
    float GetLODChangeZoom(int lodIdx, bool considerThreshold) const;

private:
    std::vector<LOD> lodConfigs_;
};

}  // namespace Qelt::Map
