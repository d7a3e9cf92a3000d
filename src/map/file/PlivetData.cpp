/*
 * Checks and searches the records of a loaded map file. The searches run through the lists in file
 * order and return pointers to records that the model owns, so a result must not be kept longer
 * than the model.
 */
#include "map/file/PlivetData.h"

#include "base/Strings.h"
#include "map/geometry/Tolerance.h"

namespace Qelt::Map {

bool config::ModelTemplate::HasOnlyFiniteNumbers() const {
    const auto allFinite = [](const auto& values) {
        return std::ranges::all_of(values, [](const auto& value) { return Utils::IsFinite(value); });
    };
    // A template without children passes on its own bounds alone, since `all_of` is true for an
    // empty list.
    return Utils::AreFinite(bounds.center, bounds.size) && std::ranges::all_of(childrenPrefabs, [&](const auto& lod) {
               return allFinite(lod.childrenPrefabBounds) && allFinite(lod.childrenPrefabPosition) &&
                      allFinite(lod.childrenPrefabScaling) && allFinite(lod.childrenPrefabRotation);
           });
}

const config::MapLayerData* PlivetData::GetMapLayerData(std::string_view name) const {
    for (const auto& layer : map.mapLayers) {
        // A part of the name is enough, so "ground" also finds "ground_2" if that layer comes
        // first. Null layers are skipped.
        if (layer && Strings::Contains(layer->name, name)) return layer.get();
    }
    return nullptr;
}

const config::BaseObject* PlivetData::FindObject(int id) const {
    for (const config::ModelTemplate& modelTemplate : modelTemplates.modelTemplates) {
        if (modelTemplate.id == id) return &modelTemplate;
    }
    for (const auto& layer : map.mapLayers) {
        if (const config::BaseObject* found = layer ? layer->FindObject(id) : nullptr) return found;
    }
    return nullptr;
}

}  // namespace Qelt::Map
