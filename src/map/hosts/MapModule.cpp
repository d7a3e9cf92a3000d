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

/// The last map that a `MapModule` has loaded. The map outlives the component.
Immortal<std::unique_ptr<Map>> gModuleMap;

/// True if a `MapModule` has loaded the current map.
bool IsModuleMapLoaded() { return *gModuleMap && gModuleMap->get() == Map::currentMap(); }

}  // namespace

REGISTER_TYPE(MapModule);

void MapModule::LoadMap() {
    CameraRig& rig = CameraRig::Get();
    if (!rig.camera) {
        const Ref<SceneObject> root = MapModuleResourceMgr::LoadGameObject(kRootTemplate);
        if (root) root->SetName(MapDef::MAP_ROOT_NAME);
        if (root) MapCameraMgr::Init(root->Find(MapDef::MAP_CAMERA_NAME));
    }
    if (!rig.camera) return D::Error("The map cannot be loaded: there is no {0} with a camera", kRootTemplate);
    const std::optional<PlivetData> model = RawMapMgr::LoadMapData(kMapFile);
    if (!model) return;

    MapCameraMgr::Stop();
    MapMgr::UnloadMap();
    // The map may use the root object of `MapMgr`, and a caller may have hidden that object.
    MapMgr::SetActive(true);
    *gModuleMap = std::make_unique<Map>();
    Map& map = **gModuleMap;
    map.Load(*model, rig.camera, Vector3::Zero());
    RawMapMgr::ConnectPanels(map);
    for (const auto& record : model->map.mapLayers) {
        if (record) CreateMapLayer(*record);
    }
    rig.NoteMove(kModuleStartHeight);
    OnCameraPositionChanging(Vector3::Zero(), kModuleStartHeight, map.CalculateCameraZoom(kModuleStartHeight));
    BecomeActive();
    TouchManager::RegisterTouch();
}

void MapModule::CreateMapLayer(const config::MapLayerData& layerData) {
    if (layerData.name != MapDef::MAP_LAYER_NODE_GROUND) return D::Log("load more layers: " + layerData.name);
    std::make_shared<BlendTerrainLayer>()->Load(layerData);
}

void MapModule::UpdateMap() {
    // The camera may have been destroyed with its scene.
    if (!IsModuleMapLoaded() || !(*gModuleMap)->camera()) return;
    RawMapMgr::Update();
    if (IsModuleMapLoaded()) MapCameraMgr::Update();
    // A listener of a gesture or a camera move may have unloaded the map.
    if (!IsModuleMapLoaded()) return;
    Map& map = **gModuleMap;
    map.Update();
    if (map.isViewportMoved()) {
        for (int index = 0; index < map.GetMapLayerCount(); ++index)
            map.GetMapLayer(index)->UpdateViewport(map.viewport(), map.GetZoom());
    }
    map.LateUpdate();
}

void MapModule::OnCameraPositionChanging(Vector3 lookAtPosition, float cameraHeight, float zoom) {
    SetLookAtPosition(lookAtPosition.x, lookAtPosition.z, cameraHeight);
    SetZoom(zoom);
}

void MapModule::SetLookAtPosition(float posX, float posY, float cameraHeight) {
    const Vector3 lookAt{posX, 0, posY};
    if (!Utils::AreFinite(lookAt, cameraHeight)) return;
    Map::Current().SetLookAtPosition(lookAt);
    MapCameraMgr::MapCameraRoot()->SetPosition(
        Map::Current().CalculateCameraPositionFromLookAtPosition(posX, posY, cameraHeight));
}

void MapModule::SetZoom(float zoom) { Map::Current().SetZoom(zoom); }

}  // namespace Qelt::Map
