/*
 * Owns the world map, its layers and the scene root, and passes position, zoom and per-frame
 * updates on to them. The root must exist before a map can be loaded, and it survives unloading.
 * Loading creates the map first, then the layers from a fixed table, and finally sends both the
 * starting position and zoom. Most calls go through `LoadedMap` or `Layers`, which yield nothing
 * once another map has become the current one, so such calls then have no effect. In each frame,
 * input and camera come before the map, and the map before its layers.
 */
#include "map/hosts/MapMgr.h"

#include "core/toolbox/CommonScene.h"
#include "map/camera/MapCameraMgr.h"
#include "map/file/MapModuleResourceMgr.h"
#include "map/geometry/Tolerance.h"
#include "map/hosts/RawMapMgr.h"
#include "map/kernel/Map.h"
#include "map/kernel/MapDef.h"
#include "map/kernel/SceneUtils.h"
#include "map/layers/border/CircleBorderLayer.h"
#include "map/layers/cloud/MapLayerCloud.h"
#include "map/layers/decoration/ComplexGridModelLayer.h"
#include "map/layers/dynamic/DynamicObjectLayer.h"
#include "map/layers/front/GridModelLayer.h"
#include "map/layers/ground/BlendTerrainLayer.h"
#include "map/layers/lod/LODLayer.h"
#include "map/layers/railway/RailwayLayer.h"
#include "map/layers/river/RiverLayer.h"
#include "map/obstacles/MapGlobalObstacleManager.h"
#include "map/touch/TouchManager.h"

namespace Qelt::Map {
namespace {

// Gives every layer class a factory with the same signature, so that a plain function pointer to
// it fits into the constant table.
template <class Wrapper>
std::unique_ptr<MapLayer> CreateWrapper(std::string name, Ref<SceneObject> layerRootNode) {
    return std::make_unique<Wrapper>(std::move(name), layerRootNode);
}

struct LayerEntry {
    /// The name of the layer, of its scene node and of its record in the map file.
    const char* name;
    std::unique_ptr<MapLayer> (*create)(std::string name, Ref<SceneObject> layerRootNode);
};

/// The layers, in the order in which they are loaded, updated and unloaded.
constexpr LayerEntry kLayerList[] = {
    {MapDef::MAP_LAYER_NODE_GROUND, CreateWrapper<MapLayerGround>},
    {MapDef::MAP_LAYER_NODE_FRONT, CreateWrapper<MapLayerFront>},
    {MapDef::MAP_LAYER_NODE_CLOUD, CreateWrapper<MapLayerCloud>},
    {MapDef::MAP_LAYER_NODE_RAILWAY, CreateWrapper<MapLayerRailway>},
    {MapDef::MAP_LAYER_NODE_DYNAMIC, CreateWrapper<MapLayerDynamicObject>},
    {MapDef::MAP_LAYER_NODE_LOD, CreateWrapper<MapLayerLOD>},
    {MapDef::MAP_LAYER_NODE_CIRCLE_BORDER, CreateWrapper<MapLayerCircleBorder>},
    {MapDef::MAP_LAYER_NODE_RUNTIME_RIVER, CreateWrapper<MapLayerRiver>},
    {MapDef::MAP_LAYER_NODE_DECORATION, CreateWrapper<MapLayerDecoration>},
};

// The state shared by all functions of `MapMgr`. `map` and `layers` live from one load to the next
// unload, while `root` and `popupDebugUI` are kept across maps.
struct Facade {
    Ref<SceneObject> root;
    std::unique_ptr<Map> map;
    std::vector<std::unique_ptr<MapLayer>> layers;
    CallbackList<> popupDebugUI;
};

Immortal<Facade> gFacade;

MapLayerFront* FrontWrapper() { return MapMgr::GetMapLayer<MapLayerFront>(MapDef::MAP_LAYER_NODE_FRONT); }
MapLayerLOD* LODWrapper() { return MapMgr::GetMapLayer<MapLayerLOD>(MapDef::MAP_LAYER_NODE_LOD); }

/// Returns an event of `owner`. If `owner` is null, logs an error and returns an event that is never invoked.
template <class Owner, class Event>
Event& EventOf(Owner* owner, Event Owner::*event, std::string_view name) {
    if (owner) return owner->*event;
    D::Error("map is not created! {0} is not valid yet!", name);
    // There is one list for each combination of owner and event type. It is cleared at each
    // request, so that listeners added in vain do not pile up.
    static Immortal<Event> neverInvoked;
    neverInvoked->Clear();
    return *neverInvoked;
}

}  // namespace

// If no root can be created, the camera manager is not initialized, and a later `LoadMap` fails
// its check for a root.
void MapMgr::Init() {
    CreateMapRootObject();
    if (MapRoot()) MapCameraMgr::Init(MapRoot()->Find(MapDef::MAP_CAMERA_NAME));
}

// Can be called repeatedly: an existing root is kept. If the resource cannot be loaded, the root
// stays null and the next call tries again.
void MapMgr::CreateMapRootObject() {
    Ref<SceneObject>& root = gFacade->root;
    if (root) return;
    // Reuse the root of a `MapModule`. If there were two map cameras, the second would draw over the first.
    if (MapCameraRoot()) root = MapCameraRoot()->Parent();
    if (!root) root = MapModuleResourceMgr::LoadGameObject(MapDef::MAP_ROOT_RES);
    if (!root) return;
    root->SetName(MapDef::MAP_ROOT_NAME);
    root->SurviveSceneLoads();
    root->SetLocalPosition(Vector3::Zero());
}

// The map goes first, because unloading it may still have to stop camera moves, and the camera is
// below the root.
void MapMgr::DeInit() {
    UnloadMap();
    // Without a root, the camera belongs to a `MapModule`.
    if (!MapRoot()) return;
    // The stored reference is cleared before the object is destroyed, so `MapRoot` does not return
    // a root that is being destroyed.
    Utils::DestroyGameObject(std::exchange(gFacade->root, nullptr));
    MapCameraMgr::Uninit();
}

Ref<SceneObject> MapMgr::MapRoot() { return gFacade->root; }

void MapMgr::SetActive(bool v) {
    if (MapRoot()) MapRoot()->SetActive(v);
}

bool MapMgr::LoadMap(const std::string& baseMapDataName, float initX, float initY) {
    // Unloads before the data is read, so a failed read leaves no map loaded. The second unload in
    // the other overload then finds nothing to do.
    UnloadMap();
    const std::optional<PlivetData> model = RawMapMgr::LoadMapData(baseMapDataName);
    return model && LoadMap(*model, initX, initY);
}

bool MapMgr::LoadMap(const PlivetData& model, float initX, float initY) {
    UnloadMap();
    if (!MapRoot() || !MapCamera()) {
        D::Error("The map cannot be loaded: there is no {0} with a camera", MapDef::MAP_ROOT_RES);
        return false;
    }
    // One bad coordinate resets both: (NaN, 50) becomes (0, 0), not (0, 50).
    if (!Utils::AreFinite(initX, initY)) initX = initY = 0;
    // Show the root during the loading, because the map and its layers search only active objects. A caller may have
    // hidden the root.
    const bool isRootShown = MapRoot()->IsActiveItself();
    SetActive(true);

    // `UnloadMap` does not stop the camera moves of a map that was created without `MapMgr`.
    MapCameraMgr::Stop();
    // The camera keeps its present height. Only the point it looks at is set by the caller, and
    // the starting zoom is derived from this height.
    const float height = MapCameraRoot()->Position().y;
    MapCameraRoot()->SetPosition(CalculateCameraPositionFromLookAtPosition(initX, initY, height));
    Map& map = *(gFacade->map = std::make_unique<Map>());
    map.Load(model, MapCamera(), {initX, 0, initY});
    RawMapMgr::ConnectPanels(map);

    InitMapNode();
    for (const auto& layer : Layers()) {
        // A layer that fails to load is only logged. It stays in the list, still receives updates,
        // and the map counts as loaded.
        if (layer->Load(model.GetMapLayerData(layer->LayerName))) continue;
        // `typeid` needs a reference to the object to give the class of the actual layer, not that
        // of the pointer or of `MapLayer`.
        const MapLayer& failed = *layer;
        D::Error("地图Layer加载失败, type = Qelt.Map." + ShortTypeName(typeid(failed)));
    }

    // Comes after the loop, so that each layer has had its `Load` call before it receives a
    // position and a zoom.
    SetLookAtPosition(initX, initY, height);
    SetZoom(map.CalculateCameraZoom(height));
    SetActive(isRootShown);
    // Touch input starts last, when the map and layers are in place. `UnloadMap` undoes this.
    TouchManager::RegisterTouch();
    return true;
}

// Creates the layers without loading them. The parent node may be null and is passed on as it is.
// All layers start enabled.
void MapMgr::InitMapNode() {
    const Ref<SceneObject> node = Common::FindObjInChild(*MapRoot(), MapDef::MAP_LAYER_NAME);
    if (node) node->SetActive(true);
    for (const LayerEntry& entry : kLayerList) {
        gFacade->layers.emplace_back(entry.create(entry.name, node))->SetLayerEnable(true);
    }
}

void MapMgr::UnloadMap() {
    // The camera moves and touch input are stopped only if this map is still the current one.
    // Otherwise they may already serve the map of another class.
    if (IsLoaded()) {
        MapCameraMgr::Stop();
        TouchManager::UnRegisterTouch();
    }
    // Goes through the stored list, because `Layers` is empty when another map is current, and the
    // old layers would then never be unloaded. The layers are released before the map.
    for (const auto& layer : gFacade->layers) layer->Unload();
    gFacade->layers.clear();
    gFacade->map.reset();
}

bool MapMgr::IsLoaded() { return LoadedMap() != nullptr; }

// Compares the owned map with the current one, so a map that has been replaced by another class is
// no longer used, although it still exists until `UnloadMap`.
Map* MapMgr::LoadedMap() {
    Map* const map = gFacade->map.get();
    return map == Map::currentMap() ? map : nullptr;
}

// Processes gestures first, then the camera, so that the map and layers work with the camera
// position of this frame. The loaded state is tested again after each of these steps.
void MapMgr::LateUpdate() {
    if (IsLoaded()) RawMapMgr::Update();
    if (IsLoaded()) MapCameraMgr::Update();
    // A listener of a gesture or a camera move may have unloaded the map.
    if (!IsLoaded()) return;
    LoadedMap()->Update();
    for (const auto& layer : Layers()) {
        // Adds to the flag instead of overwriting it, so a layer that was already dirty stays
        // dirty when the viewport has not moved.
        layer->DirtyFlag |= LoadedMap()->isViewportMoved();
        layer->Update();
    }
    LoadedMap()->LateUpdate();
}

void MapMgr::SetLookAtPosition(float posX, float posY, float cameraHeight) {
    const Vector3 lookAt{posX, 0, posY};
    // Drops the whole call if any value is not finite, so neither the map, the layers nor the
    // camera gets a broken position.
    if (!IsLoaded() || !Utils::AreFinite(lookAt, cameraHeight)) return;
    LoadedMap()->SetLookAtPosition(lookAt);
    for (const auto& layer : Layers()) layer->SetLookAtPosition(lookAt);
    MapCameraRoot()->SetPosition(CalculateCameraPositionFromLookAtPosition(posX, posY, cameraHeight));
}

void MapMgr::SetZoom(float zoomValue) {
    // The finiteness test is needed because NaN is never approximately equal to the present zoom
    // and would otherwise be passed on to the map and all layers.
    if (!IsLoaded() || !Utils::IsFinite(zoomValue) || Utils::Approximately(zoomValue, GetZoom())) return;
    LoadedMap()->SetZoom(zoomValue);
    for (const auto& layer : Layers()) layer->SetZoom(zoomValue);
}

// The span refers to the stored list, so it must not be kept after the map is unloaded.
std::span<const std::unique_ptr<MapLayer>> MapMgr::Layers() {
    if (!IsLoaded()) return {};
    return gFacade->layers;
}

MapLayer* MapMgr::FindLayer(std::string_view layerName) {
    const auto layers = Layers();
    const auto found = std::ranges::find(layers, layerName, &MapLayer::LayerName);
    return found == layers.end() ? nullptr : found->get();
}

void MapMgr::SetLayerVisible(std::string_view mapLayerName, bool visible) {
    if (MapLayer* layer = FindLayer(mapLayerName)) layer->SetLayerEnable(visible);
}

bool MapMgr::IsLayerVisible(std::string_view mapLayerName) {
    return FindLayer(mapLayerName) && FindLayer(mapLayerName)->LayerEnable();
}

int MapMgr::CurrentLod() {
    if (LODWrapper()) return LODWrapper()->GetCurrentLOD();
    D::Error("map is not created! lod is not valid yet!");
    return 0;
}

// An unknown layer gives 0 and does not fall back to the zoom. A layer that reports -1 at a zoom
// of 3.7 gives 3.
int MapMgr::GetMapLayerCurrentLOD(std::string_view layerName) {
    const int lod = FindLayer(layerName) ? FindLayer(layerName)->GetCurrentLOD() : 0;
    return lod == -1 ? Maths::TruncateToInt(GetZoom()) : lod;
}

int MapMgr::GetLODFromCameraHeight(float cameraHeight) {
    return LODWrapper() ? LODWrapper()->GetLODFromCameraHeight(cameraHeight) : 0;
}

bool MapMgr::disableLODFlicker() { return FrontWrapper() && FrontWrapper()->disableLODFlicker(); }

void MapMgr::SetDisableLODFlicker(bool disable) {
    if (MapLayerFront* front = FrontWrapper()) front->SetDisableLODFlicker(disable);
}

void MapMgr::OnShowNPC(int64_t npcID, Vector3 center, float radius) {
    if (MapLayerFront* front = FrontWrapper()) front->OnShowNPC(npcID, center, radius);
}

void MapMgr::OnHideNPC(int64_t npcID) {
    if (MapLayerFront* front = FrontWrapper()) front->OnHideNPC(npcID);
}

bool MapMgr::IsIntersectWithObstacle(float centerX, float centerZ, float radius) {
    // A front layer is found only while the map is loaded, so this test also guarantees that
    // `LoadedMap` is not null. `ShowObstacles` relies on the same rule.
    return FrontWrapper() && LoadedMap()->IsIntersectedWithObstacles(centerX, centerZ, radius);
}

void MapMgr::ShowObstacles(bool visible) {
    if (!FrontWrapper()) return;
    FrontWrapper()->ShowObstacle(visible);
    LoadedMap()->data().globalObstacleManager().SetGlobalObstaclesVisible(visible);
}

void MapMgr::ReplacePrefab(const std::string& oldPrefabPath, const std::string& newPrefabPath) {
    if (IsLoaded()) LoadedMap()->ReplaceModelTemplatePrefab(oldPrefabPath, newPrefabPath);
}

CallbackList<float>& MapMgr::ZoomChangeEvent() {
    return EventOf(LoadedMap(), &Map::ZoomChangeEvent, "ZoomChangeEvent");
}

CallbackList<int, float>& MapMgr::MapLODChangeEvent() {
    // The event belongs to the LOD layer and not to the map, so the error is also logged if a map
    // is loaded but has no such layer.
    return EventOf(LODWrapper(), &MapLayerLOD::OnLODChanged, "MapLODChangeEvent");
}

CallbackList<const std::string&, int>& MapMgr::MapLayerLODChangeEvent() {
    return EventOf(LoadedMap(), &Map::MapLayerLODChangeEvent, "MapLayerLODChangeEvent");
}

CallbackList<MapLayerData&, int, Ref<SceneObject>>& MapMgr::MapObjectLoadEvent() {
    return EventOf(LoadedMap(), &Map::MapObjectLoadEvent, "MapObjectLoadEvent");
}

// Listeners of this event stay registered when a map is unloaded, so they have to remove
// themselves when they are no longer needed.
CallbackList<>& MapMgr::PopupDebugUIEvent() { return gFacade->popupDebugUI; }

int MapMgr::F2I(float v) { return Utils::F2I(v); }
float MapMgr::I2F(int v) { return Utils::I2F(v); }

}  // namespace Qelt::Map
