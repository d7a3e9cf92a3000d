/*
 * Connects the table of decorations with the view that shows their models, and lets the game add
 * and remove decorations at run time. The table decides what is visible. `AddObjectData` does not
 * tell the view about a new decoration, so both `AddObject` overloads do that themselves
 * afterwards.
 */
#include "map/layers/decoration/ComplexGridModelLayer.h"

#include "map/kernel/Map.h"

namespace Qelt::Map {

void ComplexGridModelLayer::Build(const config::MapLayerData& record) {
    LayerSetup setup = LayerSetup::Of(Expect<config::ComplexGridModelLayerData>(record));
    setup.header.grid.gridType = GridType::Rectangle;
    auto& data = MakeData<ComplexGridObjectLayerData>(std::move(setup));
    data.ReportTo(MakeView<ComplexGridObjectLayerView>(data, /*loadsLater=*/true));
    data.LoadObjects(record);
}

int ComplexGridModelLayer::AddObject(int lod, const std::string& prefabPath, const Placement& placement,
                                     int occupiedGridCount, int objectID) {
    Map& map = Map::Current();
    if (objectID == 0) objectID = map.nextCustomObjectID();
    const ModelTemplate* shown = Contains(objectID) ? nullptr : map.GetOrCreateModelTemplate(0, prefabPath);
    if (!shown) return 0;

    const auto decoration = BaseObject::Create<ComplexGridModelData>(objectID, kNoObjectFlag, placement, shown->id(),
                                                                     static_cast<uint8_t>(occupiedGridCount));
    if (!layerData().AddObjectData(decoration, lod)) {
        // The table has refused the decoration, for example because its position is outside the
        // layer, so the map must not keep it either.
        map.RemoveObject(*decoration);
        return 0;
    }
    layerView().OnAddObject(*decoration, GetCurrentLOD());
    return objectID;
}

bool ComplexGridModelLayer::AddObject(int lod, const std::shared_ptr<ComplexGridModelData>& decoration) {
    if (!decoration || !layerData().AddObjectData(decoration, 0)) return false;
    layerView().OnAddObject(*decoration, lod);
    return true;
}

bool ComplexGridModelLayer::RemoveObject(int id) {
    // Must come before the removal from the table. That removal may let a model's component add
    // another decoration with the same id, and hiding by id afterwards would hide the new one.
    layerView().OnRemoveObject(id);
    return layerData().RemoveObjectData(id);
}

void ComplexGridModelLayer::RemoveAllObjects() {
    for (const MapObjectData* decoration : layerData().objects()) RemoveObject(decoration->id());
}

}  // namespace Qelt::Map
