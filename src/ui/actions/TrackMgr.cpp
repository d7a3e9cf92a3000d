/*
 * Holds the loaded tracks in one shared table. `Init` loads the list of paths and then the tracks,
 * and `GetTrack` only searches the table, so before `Init` and after `DeInit` it returns null for
 * every name.
 */
#include "ui/actions/TrackMgr.h"

#include <algorithm>
#include <map>

#include "base/Immortal.h"
#include "core/log/D.h"
#include "core/resources/ResourceMgr.h"
#include "engine/object/ObjectType.h"

namespace Qelt {

REGISTER_TYPE(TrackAssetList);

namespace {

struct Tracks {
    Ref<TrackAssetList> list;
    std::map<std::string, Ref<TrackInfo>> byName;
};
Immortal<Tracks> gTracks;

}  // namespace

void TrackAssetList::Describe(Fields& fields) {
    fields.Field("directory", &TrackAssetList::directory);
    fields.Field("assets", &TrackAssetList::assets);
}

// Compares whole paths exactly, one after the other.
bool TrackAssetList::Contains(std::string_view assetPath) const { return std::ranges::count(assets, assetPath) > 0; }

void TrackMgr::Init(std::string_view trackAssetListPath) {
    const auto list = ResourceMgr::LoadResource<TrackAssetList>(std::string(trackAssetListPath));
    D::Assert(list != nullptr, "[TrackMgr] Failed to load track asset list: {0}", trackAssetListPath);
    gTracks->list = list;
    LoadTrackResource();
}

void TrackMgr::DeInit() { *gTracks = {}; }

void TrackMgr::LoadTrackResource() {
    auto& [list, byName] = *gTracks;
    // Cleared before the list is checked, so that no tracks of an earlier load remain if there is
    // no list now.
    byName.clear();
    if (!list) return;
    for (const std::string& path : list->assets) {
        const auto track = ResourceMgr::LoadResource<TrackInfo>(path);
        D::Assert(track != nullptr, "[TrackMgr] Failed to load track : {0}", path);
        // The key is the asset's name, not its path. If two tracks share a name, the one later in
        // the list replaces the earlier one.
        if (track) byName[track->Name()] = track;
    }
}

Ref<TrackInfo> TrackMgr::GetTrack(const std::string& name) {
    const auto& byName = gTracks->byName;
    const auto track = byName.find(name);
    return track == byName.end() ? nullptr : track->second;
}

}  // namespace Qelt
