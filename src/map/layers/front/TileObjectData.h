#pragma once

#include "map/models/MapObjectData.h"
#include "map/models/ModelTemplate.h"

namespace Qelt::Map {

/// Which child of which big tile.
struct TileChild {
    int tileIndex = 0;
    int lod = 0;
    int localIndex = 0;
};

/// The record of one child of a big tile, for as long as that tile is in view at the child's LOD.
class TileObjectData final : public ModelData {
public:
    TileObjectData() : ModelData(0, kAddToObjectList, {}, 0) {}

    int tileIndex() const { return which_.tileIndex; }
    int lod() const { return which_.lod; }
    int localIndex() const { return which_.localIndex; }
    TileObjectType objectType() const { return objectType_; }
    float baseScale() const { return baseScale_; }

private:
    friend class TileObjectDataPool;

    TileChild which_;
    TileObjectType objectType_{};
    float baseScale_ = 1;
};

/// The records that are not in use. It outlasts layers and maps.
class TileObjectDataPool {
public:
    /// A record that was released under any id, or a new one: inactive, and in the map's tables. `origin` is the lowest
    /// corner of its tile.
    static std::shared_ptr<TileObjectData> Require(int id, TileChild which, const ChildPrefabTransform& child,
                                                   Vector3 origin);
    /// Takes the record out of the map's tables.
    static void Release(std::shared_ptr<TileObjectData> record);
    static void Clear();
    static void OnDestroy() { Clear(); }
};

}  // namespace Qelt::Map
