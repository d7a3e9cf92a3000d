#include "tools/map/developer/FreeGround.h"

#include "map/geometry/Boxes.h"
#include "map/hosts/MapMgr.h"
#include "map/kernel/Map.h"
#include "map/kernel/MapDef.h"
#include "map/layers/decoration/ComplexGridModelLayer.h"
#include "map/layers/front/GridModelLayer.h"
#include "map/layers/railway/RailwayLayer.h"
#include "tools/map/WorldPlaces.h"
#include "tools/map/developer/StandingGroups.h"

namespace Qelt::Map {
namespace {

/// What the layers draw on the ground from near, as far as it overlaps an area.
class CoveredGround {
public:
    explicit CoveredGround(const Rect& area) : area_(area) {
        AddDecorations();
        AddTiles();
        AddRails();
    }

    bool Touches(Vector3 place, float radius) const {
        const Rect square = Utils::RectAround(place.XZ(), Vector2::One() * 2 * radius);
        return std::ranges::any_of(covered_, [&](const Rect& ground) { return ground.Overlaps(square); }) ||
               IsOnTrack(place.XZ(), radius);
    }

private:
    void Add(const Rect& ground) {
        if (ground.Overlaps(area_)) covered_.push_back(ground);
    }

    void AddDecorations() {
        const auto* const decoration = MapMgr::GetMapLayer<MapLayerDecoration>(MapDef::MAP_LAYER_NODE_DECORATION);
        if (!decoration || !decoration->Layer()) return;
        std::vector<ComplexGridModelData*> plants;
        decoration->Layer()->layerData().GetObjectsOfLOD(plants, 0);
        for (const ComplexGridModelData* plant : plants) Add(plant->GetBounds());
    }

    void AddTiles() {
        const auto* const front = MapMgr::GetMapLayer<MapLayerFront>(MapDef::MAP_LAYER_NODE_FRONT);
        if (!front || !front->Layer()) return;
        const TileGridObjectLayerData& tiles = front->Layer()->layerData();
        const Vector2 size{tiles.tileWidth(), tiles.tileHeight()};
        for (const MapObjectData* tile : tiles.gridObjects()) {
            const Rect whole = tile ? Utils::RectAround(tile->GetPosition().XZ(), size) : Rect();
            if (!whole.Overlaps(area_)) continue;
            const auto* const kind = Map::Current().FindObject<ModelTemplate>(tile->GetModelTemplateID());
            if (!kind) continue;
            for (const ChildPrefabTransform& plant : kind->GetChildPrefabTransform(0)) {
                const Rect& ground = plant.localBoundsInPrefab;
                Add(Rect::FromMinSize(whole.Min() + ground.Min(), ground.Size()));
            }
        }
    }

    void AddRails() {
        const auto* const railway = MapMgr::GetMapLayer<MapLayerRailway>(MapDef::MAP_LAYER_NODE_RAILWAY);
        if (!railway || !railway->Layer()) return;
        rails_ = &railway->Layer()->railLayerData();
        for (const RailObjectData* tunnel : railway->Layer()->GetObjectsOfType(RailObjectType::Tunnel))
            Add(tunnel->GetBounds());
    }

    bool IsOnTrack(Vector2 place, float radius) const {
        for (int rail = 0; rails_ && rail < rails_->railInfo.railCount; ++rail) {
            const float reach = radius + rails_->railInfo.railWidth / 2;
            if (rails_->GetCircleLineSegmentIntersection(place, reach, rail)) return true;
        }
        return false;
    }

    Rect area_;
    std::vector<Rect> covered_;
    /// Null without a railway.
    const RailwayLayerData* rails_ = nullptr;
};

/// Where cities and resource spots stand, and where the world's will when they come into view.
std::vector<Vector3> SettledPlaces() {
    std::vector<Vector3> places;
    for (const Ref<SceneObject> group : StandingGroups()) places.push_back(group->Position());
    const WorldPlaces world = WorldPlaces::Load();
    for (const auto* kind : {&world.cities, &world.spots}) {
        for (const WorldPlaces::Place& place : *kind) places.push_back(place.position);
    }
    return places;
}

}  // namespace

Vector3 FindFreeGround(Vector3 wish, float radius) {
    /// That of a city, the largest group.
    constexpr float kGroupRadius = 2.5f;
    /// Seeds that lie this far round from one another fill a disc evenly, with one on each square unit or so.
    constexpr float kGoldenAngle = -137.5f;
    constexpr float kFarthest = 60;
    const std::vector<Vector3> settled = SettledPlaces();
    const CoveredGround covered(Utils::RectAround(wish.XZ(), Vector2::One() * 2 * (kFarthest + radius)));
    for (int seed = 0; seed < kFarthest * kFarthest; ++seed) {
        const Vector3 place = wish + Quaternion::Euler(0, kGoldenAngle * seed, 0) * Vector3::Forward() *
                                         std::sqrt(static_cast<float>(seed));
        const bool isTaken =
            std::ranges::any_of(settled, [&](Vector3 other) { return Distance(other, place) < radius + kGroupRadius; });
        if (!isTaken && !covered.Touches(place, radius) && !MapMgr::IsIntersectWithObstacle(place.x, place.z, radius))
            return place;
    }
    return wish;
}

}  // namespace Qelt::Map
