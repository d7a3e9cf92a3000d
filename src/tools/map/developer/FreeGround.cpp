/*
 * Tests points on rings around the wish, from the inside out. Settled places, rails and obstacles
 * rule a point out, while decorations only count against it. The lists of settled places and
 * decorations are gathered once, before the search.
 */
#include "tools/map/developer/FreeGround.h"

#include "map/geometry/Boxes.h"
#include "map/hosts/MapMgr.h"
#include "map/kernel/MapDef.h"
#include "map/layers/decoration/ComplexGridModelLayer.h"
#include "map/layers/railway/RailwayLayer.h"
#include "tools/map/WorldPlaces.h"
#include "tools/map/developer/StandingGroups.h"

namespace Qelt::Map {
namespace {

/// The positions of all cities and resource spots, whether they are visible or not.
std::vector<Vector3> SettledPlaces() {
    std::vector<Vector3> places;
    // The standing groups include those of the map tests, which are not in the file. The file adds
    // those too far from the viewport to exist now. A place in both lists appears twice, which
    // does not change the result of the search.
    for (const Ref<SceneObject> group : StandingGroups()) places.push_back(group->Position());
    const WorldPlaces world = WorldPlaces::Load();
    for (const auto* kind : {&world.cities, &world.spots}) {
        for (const WorldPlaces::Place& place : *kind) places.push_back(place.position);
    }
    return places;
}

std::vector<ComplexGridModelData*> Decorations() {
    std::vector<ComplexGridModelData*> decorations;
    const auto* const layer = MapMgr::GetMapLayer<MapLayerDecoration>(MapDef::MAP_LAYER_NODE_DECORATION);
    if (layer && layer->Layer()) layer->Layer()->layerData().GetObjectsOfLOD(decorations, 0);
    return decorations;
}

bool IsOnRails(Vector3 place, float radius) {
    const auto* const railway = MapMgr::GetMapLayer<MapLayerRailway>(MapDef::MAP_LAYER_NODE_RAILWAY);
    if (!railway || !railway->Layer()) return false;
    const RailwayLayerData& rails = railway->Layer()->railLayerData();
    for (int rail = 0; rail < rails.railInfo.railCount; ++rail) {
        // The rail is tested as a line, so half its width is added to the radius.
        if (rails.GetCircleLineSegmentIntersection(place.XZ(), radius + rails.railInfo.railWidth / 2, rail))
            return true;
    }
    return false;
}

}  // namespace

std::optional<Vector3> FindFreeGround(Vector3 wish, float radius) {
    constexpr float kCityRadius = 2.5f;
    const std::vector<Vector3> settled = SettledPlaces();
    const std::vector<ComplexGridModelData*> decorations = Decorations();
    std::optional<Vector3> best;
    int64_t fewestDecorations = std::numeric_limits<int64_t>::max();
    // Distance 0 is the wish itself. The rings lie 5 to 60 units out, with twelve directions from
    // 20 to 350 degrees.
    for (float distance = 0; distance <= 60; distance += 5) {
        for (int direction = 20; direction < 360; direction += 30) {
            const Vector3 place = wish + Quaternion::Euler(0, direction, 0) * Vector3::Forward() * distance;
            // With a radius of 3, a settled place must be at least 5.5 units away.
            const auto isNear = [&](Vector3 other) { return Distance(other, place) < radius + kCityRadius; };
            if (std::ranges::any_of(settled, isNear) || IsOnRails(place, radius) ||
                MapMgr::IsIntersectWithObstacle(place.x, place.z, radius))
                continue;
            const Rect square = Utils::RectAround(place.XZ(), Vector2::One() * 2 * radius);
            const int64_t count = std::ranges::count_if(
                decorations, [&](const ModelData* plant) { return plant->GetBounds().Overlaps(square); });
            // On a tie the earlier place stays, so the one nearer to the wish wins.
            if (count >= fewestDecorations) continue;
            fewestDecorations = count;
            best = place;
        }
    }
    return best;
}

}  // namespace Qelt::Map
