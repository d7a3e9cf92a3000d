/*
 * Computes a record's ground bounds once, from its template and placement, but looks up the
 * template again for each asset path. The template must therefore be in the current map before the
 * record is constructed, or the bounds stay empty.
 */
#include "map/models/MapObjectData.h"

#include "base/Immortal.h"
#include "map/file/ObjectRecords.h"
#include "map/geometry/Boxes.h"
#include "map/kernel/Map.h"

namespace Qelt::Map {

ModelData::ModelData(int id, int flag, const Placement& placement, int modelTemplateID)
    : MapObjectData(id, flag), modelTemplateID_(modelTemplateID), placement_(placement) {
    if (modelTemplateID == 0) return;
    if (const auto* shown = Map::Current().FindObject<ModelTemplate>(modelTemplateID)) {
        bounds_ = Utils::TransformRect(shown->bounds(), placement.position, placement.scale, placement.rotation);
    }
}

ModelData::ModelData(const config::MapObjectData& record)
    : ModelData(record.id, record.flag, {record.position, record.rotation, record.scale}, record.modelTemplateID) {}

const std::string& ModelData::GetAssetPath(int lod) const {
    const auto* shown = Map::Current().FindObject<ModelTemplate>(modelTemplateID_);
    // The function returns a reference, so the empty path must outlive the call.
    static Immortal<const std::string> none;
    return shown ? shown->GetLODPrefabPath(lod) : *none;
}

}  // namespace Qelt::Map
