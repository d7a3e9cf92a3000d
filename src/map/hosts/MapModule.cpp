#include "map/hosts/MapModule.h"

#include "base/Immortal.h"
#include "core/log/D.h"
#include "map/camera/MapCameraMgr.h"
#include "map/file/MapModuleResourceMgr.h"
#include "map/geometry/Tolerance.h"
#include "map/hosts/MapMgr.h"
#include "map/hosts/RawMapMgr.h"
#include "map/kernel/CameraRig.h"
#include "map/kernel/Map.h"
#include "map/kernel/MapDef.h"
#include "map/layers/ground/BlendTerrainLayer.h"
#include "map/touch/TouchManager.h"

namespace Qelt::Map {
namespace {

constexpr float kModuleStartHeight = 40;

/// It outlives the component.
Immortal<std::unique_ptr<Map>> ModuleMap;

Map& OwnMap() { return *ModuleMap(); }

}  // namespace

REGISTER_TYPE(MapModule);

void MapModule::LoadMap() {
    MapCameraMgr::Stop();
    ModuleMap().reset();
    CameraRig& rig = CameraRig::Get();
    if (const Ref<SceneObject> root = MapModuleResourceMgr::LoadGameObject(kRootTemplate)) {
        root->SetName(MapDef::MAP_ROOT_NAME);
        MapCameraMgr::Init(root->Find(MapDef::MAP_CAMERA_NAME));
    }
    if (!rig.camera) return D::Error("The map cannot be loaded: there is no {0} with a camera", kRootTemplate);
    const std::optional<PlivetData> model = RawMapMgr::LoadMapData(kMapFile);
    if (!model) return;

    ModuleMap().reset(new Map());
    Map& map = OwnMap();
    map.Load(*model, rig.camera, Vector3::Zero());
    RawMapMgr::ConnectPanels(map);
    for (const auto& record : model->map.mapLayers) {
        if (record) CreateMapLayer(*record);
    }
    rig.NoteMove(kModuleStartHeight);
    OnCameraPositionChanging(Vector3::Zero(), kModuleStartHeight, map.CalculateCameraZoom(kModuleStartHeight));
    FollowCamera();
    TouchManager::RegisterTouch();
}

void MapModule::CreateMapLayer(const config::MapLayerData& layerData) {
    if (layerData.name != MapDef::MAP_LAYER_NODE_GROUND) return D::Log("load more layers: " + layerData.name);
    std::make_shared<BlendTerrainLayer>()->Load(layerData);
}

void MapModule::UpdateMap() {
    Map* const map = ModuleMap().get();
    // Its root goes with the scene.
    if (!map || !map->camera()) return;
    Map::SetCurrentMap(map);
    RawMapMgr::Update();
    MapCameraMgr::Update();
    // Another host, which has heard of the camera too, may have made its own the current one.
    Map::SetCurrentMap(map);
    map->Update();
    if (map->isViewportMoved()) {
        for (int index = 0; index < map->GetMapLayerCount(); ++index)
            map->GetMapLayer(index)->UpdateViewport(map->viewport(), map->GetZoom());
    }
    map->LateUpdate();
    // Between the hosts' turns, whoever uses the facade finds its map.
    MapMgr::MakeCurrent();
}

void MapModule::OnCameraPositionChanging(Vector3 lookAtPosition, float cameraHeight, float zoom) {
    SetLookAtPosition(lookAtPosition.x, lookAtPosition.z, cameraHeight);
    SetZoom(zoom);
}

void MapModule::SetLookAtPosition(float posX, float posY, float cameraHeight) {
    const Vector3 lookAt{posX, 0, posY};
    if (!Utils::AreFinite(lookAt, cameraHeight)) return;
    OwnMap().SetLookAtPosition(lookAt);
    MapCameraMgr::MapCameraRoot()->SetPosition(
        OwnMap().CalculateCameraPositionFromLookAtPosition(posX, posY, cameraHeight));
}

void MapModule::SetZoom(float zoom) { OwnMap().SetZoom(zoom); }

}  // namespace Qelt::Map
