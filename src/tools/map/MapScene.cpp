/*
 * Sets up a map scene for scripted tests and logs what happens in it. On creation it switches off
 * the other cameras and registers for taps. After that, `LateInFrame` watches the camera and calls
 * `LogView` once each time the view has come to rest, while `LogTap` reports taps as they come.
 */
#include "base/Format.h"
#include "base/Log.h"
#include "base/SetIfNew.h"
#include "map/camera/MapCameraMgr.h"
#include "map/geometry/Projection.h"
#include "map/kernel/Map.h"
#include "map/layers/MapLayerBase.h"
#include "map/touch/TouchManager.h"

namespace Qelt::Map {

/// Used by all test scenes of the map. Disables all cameras except the one of the user interface, because the map
/// creates its own camera. Logs each tap, and the camera's view whenever the camera stops. Scripts wait for these
/// lines.
class MapScene final : public Component {
    void WhenCreated() override {
        const std::span<const Ref<Camera>> enabled = Camera::InDrawingOrder();
        // Iterates over a copy, because disabling a camera can change the list of enabled cameras
        // during the loop.
        for (const Ref<Camera> camera : std::vector(enabled.begin(), enabled.end())) {
            if (camera != Camera::ForUi()) camera->SetEnabled(false);
        }
        MapCameraMgr::RegisterTapGestureCallback(Bind(this, &MapScene::LogTap));
    }

    void WhenDestroyed() override { MapCameraMgr::UnregisterTapGestureCallback(Bind(this, &MapScene::LogTap)); }

    void LateInFrame() override {
        constexpr int kRestFrames = 5;
        Map* const map = Map::currentMap();
        if (!map || !map->camera()) return;
        const Vector3 eye = map->camera()->Owner().Position();
        const bool hasMoved = SetIfNew(lastEye_, eye);
        // Only a movement of the camera allows a new line. A touch that leaves the camera in place
        // does not repeat the last one.
        isLogged_ = isLogged_ && !hasMoved;
        const bool isBusy = hasMoved || !map->IsIdle() || TouchManager::touchCount() > 0;
        // Counts quiet frames in a row. If the camera last moves in frame 10 and nothing else is
        // busy, the count reaches 5 in frame 15 and the view is logged. Any movement, loading or
        // touch before that starts the count again.
        restingFrames_ = isBusy || isLogged_ ? 0 : restingFrames_ + 1;
        if (restingFrames_ < kRestFrames) return;
        isLogged_ = true;
        LogView(*map);
    }

    static void LogView(Map& map) {
        std::string line = Format("Map view: x={0:F1} z={1:F1} height={2:F1} zoom={3:F2}", map.viewCenter().x,
                                  map.viewCenter().z, map.GetCameraHeight(), map.GetZoom());
        for (int index = 0; index < map.GetMapLayerCount(); ++index) {
            MapLayerBase& layer = *map.GetMapLayer(index);
            // Adds the layer's name, its level of detail and the number of shown objects, in the
            // form "name=1/25".
            line += Format(" {0}={1}/{2}", layer.name(), layer.GetCurrentLOD(), layer.GetLayerView().ShownCount());
        }
        Log::Info(line);
    }

    void LogTap(Gesture& gesture) {
        // A gesture can report several states. Using one of them gives a single line for each tap.
        if (gesture.state != GestureState::Starting || !Map::currentMap()) return;
        const Vector3 place =
            Map::Current().FromScreenToWorldPosition(static_cast<OneFingerTapGesture&>(gesture).position);
        Log::Info(Format("Map tap: x={0:F1} z={1:F1} blocked={2}", place.x, place.z,
                         Map::Current().IsIntersectedWithObstacles(place.x, place.z, /*radius=*/1)));
    }

    Vector3 lastEye_;
    int restingFrames_ = 0;
    bool isLogged_ = false;
};

REGISTER_TYPE(MapScene);

}  // namespace Qelt::Map
