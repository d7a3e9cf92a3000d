/*
 * Checks layers for infinite or NaN numbers and finds records by id. The base versions see a
 * layer's contents through Grid() and Objects(), and overrides add what these do not cover.
 */
#include "map/file/LayerRecords.h"

#include "map/geometry/Tolerance.h"

namespace Qelt::Map::config {

bool MapLayerData::HasOnlyFiniteNumbers() const {
    const auto isFiniteLOD = [](const auto& lod) { return Utils::AreFinite(lod.changeZoom, lod.changeZoomThreshold); };
    const auto isFiniteObject = [](const auto& object) {
        // Empty cells are null and count as valid.
        return !object || Utils::AreFinite(object->position, object->scale, object->rotation);
    };
    return Utils::AreFinite(offset, Grid().tileWidth, Grid().tileHeight) &&
           (!config || std::ranges::all_of(config->lodConfigs, isFiniteLOD)) &&
           std::ranges::all_of(Objects(), isFiniteObject);
}

// Objects come before LOD groups, and the layer itself comes last, so if ids collide the innermost
// record wins.
const BaseObject* MapLayerData::FindObject(int objectID) const {
    for (const auto& object : Objects()) {
        if (object && object->id == objectID) return object.get();
    }
    if (lodGroupManager) {
        for (const ModelLODGroup& group : lodGroupManager->groups) {
            if (group.id == objectID) return &group;
        }
    }
    return id == objectID ? this : nullptr;
}

bool RailwayLayerData::HasOnlyFiniteNumbers() const {
    return MapLayerData::HasOnlyFiniteNumbers() &&
           Utils::AreFinite(railWidth, railTotalLength, railPrefabLength, center);
}

const BaseObject* BlendTerrainLayerData::FindObject(int objectID) const {
    // Tiles are not part of Objects(), so the base class would not find them.
    for (const auto& tile : tiles) {
        if (tile && tile->id == objectID) return tile.get();
    }
    return MapLayerData::FindObject(objectID);
}

}  // namespace Qelt::Map::config
