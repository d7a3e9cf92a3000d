#include "map/hosts/MapHost.h"

#include "core/resources/ResourceMgr.h"
#include "developer/maptests/ResourceBuildingLODTest.h"
#include "engine/maths/Random.h"
#include "map/buildings/BuildingLODManager.h"
#include "map/camera/CameraZooms.h"
#include "map/camera/MapCameraMgr.h"
#include "map/hosts/MapMgr.h"
#include "map/hosts/RawMapMgr.h"
#include "map/kernel/Map.h"
#include "map/kernel/MapDef.h"
#include "map/layers/dynamic/DynamicObjectLayer.h"
#include "ui/input/InputMgr.h"

namespace Qelt::Map {
namespace {

/// The duration of each slide, zoom and tilt that the keys Z and C start.
constexpr float kKeySeconds = 0.3f;
/// The height to which the key C lowers the camera.
constexpr float kTiltHeight = 4.36f;

Ref<MapHost> gActiveHost;

bool IsTilting() {
    const auto* zoom = MapCameraMgr::GetGlobalAction<CameraCurveZoom>();
    return zoom && zoom->enabled();
}

}  // namespace

REGISTER_TYPE(MapOffline);

void MapHost::EachFrame() {
    InputMgr::Update();
    if (gActiveHost != Ref(this)) return;
    UpdateMap();
    // The camera does not call `OnZoomFinish` if the tilt was interrupted, or if the host that started the tilt was
    // destroyed. In these cases, call `OnZoomFinish` here.
    if (isTiltEnding_ && !IsTilting()) OnZoomFinish();
    const Map* const map = RawMapMgr::map();
    if (!map || !map->camera() || !MapCameraMgr::MapCamera()) return;
    ReadDeveloperKeys();
    BuildingLODManagerController::Update(/*forceUpdate=*/false);
}

void MapHost::BecomeActive() {
    gActiveHost = this;
    MapCameraMgr::SetCameraPositionChangingListener(Bind(this, &MapHost::OnCameraPositionChanging));
}

void MapHost::ReadDeveloperKeys() {
    if (Input::WentDown(Key::G)) ShowObstacles(isObstacleVisible_ = !isObstacleVisible_);
    if (Input::WentDown(Key::P)) MapCameraMgr::Shake(/*duration=*/0.5f, /*range=*/0.5f, /*speed=*/200);
    if (Input::WentDown(Key::Z)) Zoom(zoomToMax_ = !zoomToMax_);
    if (Input::WentDown(Key::MiddleButton))
        ResourceBuildingLODTest::Test(Map::Current().FromScreenToWorldPosition(Input::MousePosition()),
                                      /*newOne=*/true);
    if (Input::WentDown(Key::C)) ToggleCurveZoom();
    if (Input::WentDown(Key::M)) {
        MapCameraMgr::MoveCameraToTarget(200, 200, /*zoom=*/2.3f, /*moveDuration=*/1, /*zoomDuration=*/1, {},
                                         /*forceMoving=*/false, /*clampToBorder=*/false);
    }
}

void MapHost::Zoom(bool zoomToMax) {
    MapCameraMgr::MoveCameraToTarget(3600, 3600, MapCameraMgr::GetCameraZoom(zoomToMax ? "max" : "world_min"),
                                     kKeySeconds, kKeySeconds, {}, /*forceMoving=*/true, /*clampToBorder=*/false);
}

void MapHost::ToggleCurveZoom() {
    if (IsTilting()) return;
    // Clip plane updates are off while the camera is tilted. Use this flag to choose between tilting the camera and
    // tilting it back.
    bool& updatesClipPlane = MapCameraMgr::enableUpdateClipPlane;
    const bool goesDown = std::exchange(updatesClipPlane, !updatesClipPlane);
    if (goesDown) {
        MapCameraMgr::UseFTECameraSetting(true);
        MapCameraMgr::MapCamera()->farClip = 500;
        minimumHeightBefore_ = std::exchange(MapCameraMgr::currentMinimumHeight, kTiltHeight);
        MapCameraMgr::StartCurveZoom(0, kTiltHeight, /*targetAngle=*/5, kKeySeconds, {});
    } else {
        isTiltEnding_ = true;
        MapCameraMgr::StartCurveZoom(0, /*targetHeight=*/20, /*targetAngle=*/45, kKeySeconds,
                                     Bind(this, &MapHost::OnZoomFinish));
    }
}

void MapHost::OnZoomFinish() {
    isTiltEnding_ = false;
    MapCameraMgr::UseFTECameraSetting(false);
    // Restore the minimum height, unless it was changed during the tilt, for example by a city.
    if (MapCameraMgr::currentMinimumHeight == kTiltHeight) MapCameraMgr::currentMinimumHeight = minimumHeightBefore_;
}

void MapOffline::LoadMap() {
    MapMgr::Init();
    if (!MapMgr::LoadMap(kMapFile, 0, 0)) return;
    MapMgr::CreateDebugCamera();
    BecomeActive();
}

void MapOffline::ShowObstacles(bool visible) { MapMgr::ShowObstacles(visible); }

void MapOffline::CreateEntity(Vector3 pos) {
    auto* const layer = MapMgr::GetMapLayer<MapLayerDynamicObject>(MapDef::MAP_LAYER_NODE_DYNAMIC);
    if (!layer || !ResourceMgr::Exists(kEntityTemplate)) return;
    const int id = Map::Current().nextCustomObjectID();
    const ModelTemplate* shown =
        Map::Current().GetOrCreateModelTemplate(id, kEntityTemplate, {.tileModelTemplate = true});
    if (!shown) return;
    const Placement placement{pos, Quaternion::Euler(0, Random::Value(), 0), Vector3::Zero()};
    layer->AddEntity(BaseObject::Create<DynamicEntity>(id, kAddToObjectList, placement, shown->id()));
}

void MapOffline::UpdateMap() { MapMgr::LateUpdate(); }

void MapOffline::OnCameraPositionChanging(Vector3 lookAtPosition, float cameraHeight, float zoom) {
    MapMgr::SetLookAtPosition(lookAtPosition.x, lookAtPosition.z, cameraHeight);
    MapMgr::SetZoom(zoom);
}

}  // namespace Qelt::Map
