/*
 * Builds the records of a tile's children and recycles them through one shared pool. `Require`
 * takes a record, overwrites its fields with the values of the template's child, and then enters
 * it in the map's tables. `Release` removes those entries first and puts the record back
 * afterwards.
 */
#include "map/layers/front/TileObjectData.h"

#include "map/kernel/Map.h"
#include "map/kernel/ObjectPool.h"

namespace Qelt::Map {
namespace {

struct FreeTileObjects : ObjectPool<std::shared_ptr<TileObjectData>> {
    FreeTileObjects() : ObjectPool(2000, [] { return std::make_shared<TileObjectData>(); }) {}
};
Immortal<FreeTileObjects> gFreeTileObjects;

}  // namespace

std::shared_ptr<TileObjectData> TileObjectDataPool::Require(int id, TileChild which, const ChildPrefabTransform& child,
                                                            Vector3 origin) {
    const std::shared_ptr<TileObjectData> record = gFreeTileObjects->Require();
    record->SetID(id);
    record->SetFlag(kAddToObjectList);
    record->SetObjActive(false);
    record->SetModelTemplateID(child.modelTemplate->id());
    // Shifts the child's bounds from tile to map coordinates: a local minimum of (2, 3) and an
    // origin of (10, 0, 20) give a minimum of (12, 23). The size stays the same.
    record->SetBounds(
        Rect::FromMinSize(child.localBoundsInPrefab.Min() + origin.XZ(), child.localBoundsInPrefab.Size()));
    record->SetPosition(child.position + origin);
    record->SetRotation(child.rotation);
    record->SetScale(child.scaling);
    record->child_ = which;
    record->objectType_ = child.objectType;
    record->baseScale_ = child.scaling.x;

    // The fields are filled in first, so the record does not enter the tables with values from its
    // previous use.
    Map::Current().AddObject(record);
    Map::Current().GetOrCreateModelTemplate(id, child.path());
    return record;
}

// The parameter itself counts as one reference. A caller must move its own reference in, because a
// kept copy makes the count 2 and the record then stays out of the pool.
void TileObjectDataPool::Release(std::shared_ptr<TileObjectData> record) {
    Map::Current().RemoveObject(*record);
    Map::Current().data().modelTemplateManager().ForgetObject(record->id());
    // A record that is still referenced must not be reused.
    if (record.use_count() == 1) gFreeTileObjects->Release(std::move(record));
}

void TileObjectDataPool::Clear() { gFreeTileObjects->Clear(); }

}  // namespace Qelt::Map
