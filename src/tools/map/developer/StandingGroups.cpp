/*
 * Gathers scene roots and children of the map's root, then keeps the active ones that have a
 * `BuildingLODManager`.
 */
#include "tools/map/developer/StandingGroups.h"

#include "engine/scene/Scenes.h"
#include "map/buildings/BuildingLODManager.h"
#include "map/kernel/Map.h"

namespace Qelt::Map {

std::vector<Ref<SceneObject>> StandingGroups() {
    std::vector<Ref<SceneObject>> groups = Scenes::Roots();
    // `Settlements` puts its objects below the map's root, not among the scene roots.
    if (Map::currentMap()) std::ranges::copy(Map::Current().root()->Children(), std::back_inserter(groups));
    std::erase_if(groups, [](Ref<SceneObject> object) {
        return !object->ActiveInHierarchy() || !object->GetComponent<BuildingLODManager>();
    });
    return groups;
}

}  // namespace Qelt::Map
