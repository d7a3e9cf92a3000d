#pragma once

#include <vector>

#include "map/file/LayerRecords.h"

namespace Qelt::Map {

/// A layer's own levels of detail, by rising zoom. Each has a band above its beginning in which it is kept but not yet
/// entered, so that a camera at the border does not flicker.
class MapLayerLODConfig {
public:
    using LOD = config::MapLayerLODConfigItem;

    explicit MapLayerLODConfig(std::vector<LOD> configs = {}) : lodConfigs_(std::move(configs)) {}

    const std::vector<LOD>& lodConfigs() const { return lodConfigs_; }
    int lodCount() const { return static_cast<int>(lodConfigs_.size()); }
    /// Null outside the table.
    const LOD* Find(int lod) const { return lod >= 0 && lod < lodCount() ? &lodConfigs_[lod] : nullptr; }
    /// Each new level begins one zoom after the last.
    void SetLODCount(int newCount);

    /// The level after a move to this zoom; a `currentLOD` of -1 takes it without regard to thresholds.
    int GetLODLevel(int currentLOD, float zoom) const;
    bool IsInLODThreshold(int lod, float zoom) const;
    /// Without regard to thresholds; -1 below the first level.
    int GetLODFromZoom(float zoom) const;
    /// 0 outside the table.
    float GetLODChangeZoom(int lodIdx, bool considerThreshold) const;

private:
    std::vector<LOD> lodConfigs_;
};

}  // namespace Qelt::Map
