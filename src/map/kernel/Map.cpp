#include "map/kernel/Map.h"

#include "base/Guard.h"
#include "engine/content/Content.h"
#include "map/file/Paths.h"
#include "map/file/PlivetData.h"
#include "map/layers/MapLayerBase.h"
#include "map/layers/objects/MapObjectView.h"
#include "map/models/CrossfadeModel.h"
#include "map/obstacles/MapGlobalObstacleManager.h"
#include "map/obstacles/MapLocalObstacleManager.h"

namespace Qelt::Map {
namespace {

Map* gCurrentMap = nullptr;

template <class Part>
Part& LoadedPart(Part* part) {
    return part ? *part : throw std::logic_error("no map is loaded");
}

}  // namespace

Map* Map::currentMap() { return gCurrentMap; }
void Map::SetCurrentMap(Map* map) {
    if (gCurrentMap && gCurrentMap != map) gCurrentMap->Unload();
    gCurrentMap = map;
}
Map& Map::Current() { return LoadedPart(gCurrentMap); }

Map::Map(bool isEditorMap, MapEventListener* listener) : isEditorMap_(isEditorMap), listener_(listener) {
    SetCurrentMap(this);
}

Map::~Map() { Unload(); }

void Map::Load(const PlivetData& editorData, Ref<Camera> camera, Vector3 viewCenter, const Rect& viewport) {
    viewport_ = viewport;
    view_ = std::make_unique<MapView>(viewCenter, camera);
    LoadMapData(editorData, viewCenter);
    view_->PostInitialize();
}

void Map::LoadMapData(const PlivetData& editorData, Vector3 viewCenter) {
    dataFolder_ = editorData.setting.dataFolder;
    data_ = std::make_unique<MapData>(editorData, viewCenter, root());

    // Reserve space for the objects of the file, and for a quarter more that may be created later. Enlarging the tables
    // later would delay a frame.
    size_t records = 0;
    for (const auto& layer : editorData.map.mapLayers) records += layer ? layer->Objects().size() : 0;
    objects_.Reserve(records + records / 4);
    data().modelTemplateManager().Reserve(records + records / 4);

    LoadModelTemplates(editorData);
    PreloadUsedPrefabs(/*instantiate=*/false);
}

void Map::Unload() {
    if (gCurrentMap != this) return;
    for (const auto& layer : std::exchange(layers_, {})) layer->OnDestroy();
    frameActions_.OnDestroy();
    const bool wasLoaded = data_ != nullptr;
    if (data_) data_->OnDestroy();
    if (view_) view_->OnDestroy();
    objects_.OnDestroy();
    data_.reset();
    view_.reset();
    CrossfadeModel::Clear();
    gCurrentMap = nullptr;
    if (wasLoaded) Content::ReleaseUnused();
}

void Map::Update() {
    UpdateViewport();
    loadingTaskManager_.Update();
    objects_.Update();
    CrossfadeModel::UpdateAll(GetCameraHeight());
}

void Map::LateUpdate() {
    frameActions_.Update();
    viewportMoved_ = false;
}

void Map::OnMapGameObjectLoaded(MapLayerData& layerData, int objectID, Ref<SceneObject> object) {
    MapObjectLoadEvent.Invoke(layerData, objectID, object);
}

void Map::OnMapGameObjectUnloaded(MapLayerData& layerData, int objectID, Ref<SceneObject> object) {
    MapObjectUnloadEvent.Invoke(layerData, objectID, object);
}

MapData& Map::data() const { return LoadedPart(data_.get()); }
MapView& Map::view() const { return LoadedPart(view_.get()); }

void Map::SetDataFolder(std::string_view folder) { dataFolder_ = Utils::ConvertToAssetsPath(folder); }

bool Map::IsIntersectedWithObstacles(float centerX, float centerZ, float radius) const {
    return data().localObstacleManager().IsIntersectedWithObstacles(centerX, centerZ, radius) ||
           data().globalObstacleManager().IsIntersectedWithObstacles(centerX, centerZ, radius);
}

bool Map::AddMapLayer(std::shared_ptr<MapLayerBase> layer) {
    if (GetMapLayerIndex(layer.get()) >= 0) return false;
    layers_.push_back(layer);
    if (listener_) Guard([&] { listener_->OnAddMapLayer(*layer); });
    return true;
}

bool Map::RemoveMapLayer(int index) {
    if (!GetMapLayer(index)) return false;
    const std::shared_ptr<MapLayerBase> layer = layers_[index];
    layers_.erase(layers_.begin() + index);
    layer->OnDestroy();
    return true;
}

void Map::RemoveMapLayerByID(int layerID) { RemoveMapLayer(GetMapLayerIndex(GetMapLayerByID(layerID))); }

int Map::GetMapLayerIndex(const MapLayerBase* layer) const {
    const auto found = std::ranges::find_if(layers_, [layer](const auto& own) { return own.get() == layer; });
    return found == layers_.end() ? -1 : static_cast<int>(found - layers_.begin());
}

MapLayerBase* Map::GetMapLayer(int index) const {
    return index >= 0 && index < GetMapLayerCount() ? layers_[index].get() : nullptr;
}

MapLayerBase* Map::GetMapLayer(std::string_view name) const {
    return FindLayer([name](const MapLayerBase& layer) { return layer.name() == name; });
}

MapLayerBase* Map::GetMapLayerByID(int layerID) const {
    return FindLayer([layerID](const MapLayerBase& layer) { return layer.id() == layerID; });
}

MapLayerBase* Map::GetMapLayerOfType(const std::type_info& type) const {
    return FindLayer([&type](const MapLayerBase& layer) { return typeid(layer) == type; });
}

int Map::GetObjectLayerID(int objectID) const {
    const MapLayerBase* holder = FindLayer([objectID](const MapLayerBase& layer) { return layer.Contains(objectID); });
    return holder ? holder->id() : 0;
}

MapLayerBase* Map::FindLayer(const std::function<bool(const MapLayerBase&)>& matches) const {
    const auto found = std::ranges::find_if(layers_, [&](const auto& layer) { return matches(*layer); });
    return found == layers_.end() ? nullptr : found->get();
}

void Map::RefreshObjectsInViewport() {
    ForEachLayer([](MapLayerBase& layer) { layer.RefreshObjectsInViewport(); });
}

void Map::ForEachLayer(const std::function<void(MapLayerBase&)>& visit) const {
    for (const auto& layer : std::vector(layers_)) {
        if (GetMapLayerIndex(layer.get()) >= 0) visit(*layer);
    }
}

Ref<SceneObject> Map::GetMapObjectGameObject(int id) const {
    const MapObjectView* objectView = GetMapObjectView(id);
    return objectView ? objectView->transform() : nullptr;
}

}  // namespace Qelt::Map
