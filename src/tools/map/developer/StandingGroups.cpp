#include "tools/map/developer/StandingGroups.h"

#include "engine/scene/Scenes.h"
#include "map/buildings/BuildingLODManager.h"
#include "map/hosts/MapMgr.h"
#include "map/kernel/Map.h"

namespace Qelt::Map {

std::vector<Ref<SceneObject>> StandingGroups() {
    std::vector<Ref<SceneObject>> groups = Scenes::Roots();
    if (Map::currentMap()) std::ranges::copy(Map::Current().root()->Children(), std::back_inserter(groups));
    std::erase_if(groups, [](Ref<SceneObject> object) {
        return !object->ActiveInHierarchy() || !object->GetComponent<BuildingLODManager>();
    });
    return groups;
}

Vector3 FindRoomNear(Vector3 wish, float radius) {
    /// That of a city, the largest group.
    constexpr float kGroupRadius = 2.5f;
    /// Seeds that lie this far round from one another fill a disc evenly.
    constexpr float kGoldenAngle = -137.5f;
    constexpr int kTries = 400;
    const std::vector<Ref<SceneObject>> groups = StandingGroups();
    for (int seed = 0; seed < kTries; ++seed) {
        const Vector3 place = wish + Quaternion::Euler(0, kGoldenAngle * seed, 0) * Vector3::Forward() *
                                         std::sqrt(static_cast<float>(seed));
        const bool isTaken = std::ranges::any_of(
            groups, [&](Ref<SceneObject> group) { return Distance(group->Position(), place) < radius + kGroupRadius; });
        if (!isTaken && !MapMgr::IsIntersectWithObstacle(place.x, place.z, radius)) return place;
    }
    return wish;
}

}  // namespace Qelt::Map
