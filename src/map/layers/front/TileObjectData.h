#pragma once

#include "map/models/MapObjectData.h"
#include "map/models/ModelTemplate.h"

namespace Qelt::Map {

struct TileChild {
    int tileIndex = 0;
    int lod = 0;
    int localIndex = 0;
};

/// The record of a child of a big tile. The layer uses the record only while the tile is visible at the LOD `lod()`.
class TileObjectData final : public ModelData {
public:
    TileObjectData() : ModelData(0, kAddToObjectList, {}, 0) {}

    int tileIndex() const { return child_.tileIndex; }
    int lod() const { return child_.lod; }
    int localIndex() const { return child_.localIndex; }
    TileObjectType objectType() const { return objectType_; }
    float baseScale() const { return baseScale_; }

private:
    friend class TileObjectDataPool;

    TileChild child_;
    TileObjectType objectType_{};
    float baseScale_ = 1;
};

/// A pool of unused records. The pool is not destroyed with the map.
class TileObjectDataPool {
public:
    /// Returns a new or reused record. The record is inactive, and is added to the map's tables. `origin` is the tile's
    /// corner with the least x and z.
    static std::shared_ptr<TileObjectData> Require(int id, TileChild which, const ChildPrefabTransform& child,
                                                   Vector3 origin);
    /// Removes the record from the map's tables. Returns the record to the pool if there are no other references to it.
    static void Release(std::shared_ptr<TileObjectData> record);
    static void Clear();
    static void OnDestroy() { Clear(); }
};

}  // namespace Qelt::Map
