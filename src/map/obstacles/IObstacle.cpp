/*
 * Collects the obstacles of one model layer by wrapping each outline of an object's template in a
 * proxy that carries the object's position.
 */
#include "map/obstacles/IObstacle.h"

#include "map/kernel/Map.h"
#include "map/layers/objects/ModelLayer.h"

namespace Qelt::Map {

Utils::Obstacles Utils::GetModelLayerObstacles(std::string_view name) {
    const Map& map = Map::Current();
    // The cast also gives null for a layer of another type, which then yields an empty list.
    const auto* layer = dynamic_cast<const ModelLayer*>(map.GetMapLayer(name));
    if (!layer) return {};

    Obstacles obstacles;
    for (const MapObjectData* record : layer->layerData().objects()) {
        const auto* shown = map.FindObject<ModelTemplate>(record->GetModelTemplateID());
        if (!shown) continue;
        for (const IObstacle* outline : shown->GetPrefabOutlines())
            obstacles.push_back(std::make_unique<ObstacleProxy>(*outline, record->GetPosition()));
    }
    return obstacles;
}

}  // namespace Qelt::Map
