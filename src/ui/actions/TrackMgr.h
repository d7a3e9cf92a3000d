#pragma once

#include "core/resources/ResourceDict.h"
#include "ui/actions/TrackInfo.h"

namespace Qelt {

/// The asset paths of the tracks that `TrackMgr` loads.
class TrackAssetList : public Asset {
public:
    static void Describe(Fields& fields);
    bool Contains(std::string_view assetPath) const;

    std::string directory;
    std::vector<std::string> assets;
};

/// Loads the motion tracks (`TrackInfo`) and finds them by asset name. Skips tracks that cannot be loaded.
class TrackMgr {
public:
    static inline const std::string kGameTracks = ResourceDict::TrackAssetList();

    static void Init(std::string_view trackAssetListPath);
    static void DeInit();
    static void LoadTrackResource();
    static void ReloadTrackResource() { LoadTrackResource(); }
    static void Reload() {}

    static Ref<TrackInfo> GetTrack(const std::string& name);
};

}  // namespace Qelt
