#include <list>

#include "base/Format.h"
#include "base/Log.h"
#include "engine/platform/Input.h"
#include "map/camera/MapCameraMgr.h"
#include "map/hosts/MapMgr.h"
#include "map/kernel/Map.h"
#include "map/navigation/NavigationMgr.h"
#include "tools/map/March.h"
#include "tools/map/Settlements.h"

namespace Qelt::Map {

/// Fills the loaded map with example cities, resource spots, signs and marching squads, and moves the camera to the
/// player's city. There are no game rules. The key N shows or hides the nav mesh.
class WorldMap final : public Component {
    static constexpr char kNavMesh[] = "Assets/Res/Map/MapData/navMesh.asset";
    /// From this LOD of the dynamic layer on, signs mark the cities.
    static constexpr int kSignLOD = 2;

    void LateInFrame() override {
        if (!MapMgr::IsLoaded()) return Close();
        if (token_.expired()) return Open(WorldPlaces::Load());
        if (Input::WentDown(Key::N)) ToggleNavMesh();

        const float growth =
            std::max(MapCameraMgr::buildingScaleConfig()->GrowthAt(MapCameraMgr::currentCameraHeight()), 1.0f);
        settlements_->Update(/*showsCities=*/Marker::Layer().GetCurrentLOD() < kSignLOD);
        for (const auto& sign : signs_) sign->Put(sign->GetPosition(), growth);
        for (March& march : marches_) march.Update(growth, MapMgr::viewport());
    }

    void WhenDestroyed() override { Close(); }

    void Close() {
        settlements_.reset();
        marches_.clear();
        for (const auto& sign : std::exchange(signs_, {})) sign->Remove();
    }

    void Open(const WorldPlaces& places) {
        Close();
        token_ = BaseObject::Create<BaseObject>(Map::Current().nextCustomObjectID(), kAddToObjectList);
        settlements_.emplace(places);
        for (const WorldPlaces::Place& sign : places.signs)
            signs_.emplace_back(Marker::Of(sign.prefab))->Put(sign.position, 1);
        StartMarches(places.marches);
        if (places.cities.empty()) return;
        const Vector3 home = places.cities.front().position;
        MapCameraMgr::MoveCameraToTargetInstantly(
            MapMgr::CalculateCameraPositionFromLookAtPosition(home.x, home.z, MapCameraMgr::GetCameraHeight("city")),
            {});
    }

    void StartMarches(const std::vector<WorldPlaces::Route>& routes) {
        paths_ = Navigation::NavigationMgr::GetPathMgr(kNavMesh, /*debug=*/false);
        if (!paths_) return;
        for (const WorldPlaces::Route& route : routes) {
            std::vector<Vector3> path = paths_->FindPath(route.from, route.to);
            // `FindPath` does not always return the shortest path. The way back may be shorter.
            const std::vector<Vector3> back = paths_->FindPath(route.to, route.from);
            if (MarchLine::GetLength(back) < MarchLine::GetLength(path)) path.assign(back.rbegin(), back.rend());
            if (path.size() >= 2) marches_.emplace_back(route, std::move(path));
        }
        Log::Info(Format("Map marches: {0} of {1}", marches_.size(), routes.size()));
    }

    void ToggleNavMesh() const {
        if (Navigation::NavigationMgr::DrawDebugMeshObj())
            Navigation::NavigationMgr::NavigationMeshEnable();
        else if (paths_)
            Navigation::NavigationMgr::DrawDebugMesh(paths_->mesh());
    }

    /// Refers to an object that the map owns, so the pointer expires when the map is unloaded.
    std::weak_ptr<BaseObject> token_;
    std::optional<Settlements> settlements_;
    std::vector<std::shared_ptr<Marker>> signs_;
    Ref<Navigation::PathMgr> paths_;
    std::list<March> marches_;
};

REGISTER_TYPE(WorldMap);

}  // namespace Qelt::Map
