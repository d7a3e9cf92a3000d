/*
 * Puts a small world in front of the map manager and moves its view, so that tests can check which
 * objects appear. The assets are shipped once, before the first load, and the map is unloaded when
 * the test ends. Views can be changed through the camera, or directly on the layers without it.
 */
#include "tests/support/map/MapTest.h"

#include "engine/platform/Screen.h"
#include "map/hosts/MapHost.h"
#include "map/kernel/CameraRig.h"
#include "tests/support/map/MapFileWriter.h"

namespace Qelt::Map {

MapTest::MapTest() { Screen::SetNativeSize(720, 1280); }

MapTest::~MapTest() { MapMgr::UnloadMap(); }

void MapTest::ShipAssets() {
    if (std::exchange(hasShipped_, true)) return;
    // A map file that the test has already put into the assets is kept, since try_emplace does not
    // overwrite.
    assets.try_emplace(MapHost::kMapFile, AsText(CompressMapFile(WriteMapFile(model))));
    SmallWorld::Ship(assets, shipped_);
}

void MapTest::LoadWorld() {
    ShipAssets();
    MapMgr::Init();
    ASSERT_TRUE(MapMgr::LoadMap(model, 240, 240));
}

void MapTest::LoadWithoutLayers() {
    // Ships while the model still has its layers, so the shipped file contains them. The second
    // call inside LoadWorld then does nothing. The layers return to the model afterwards, even if
    // the load fails, because a failed ASSERT_TRUE only leaves LoadWorld.
    ShipAssets();
    auto layers = std::exchange(model.map.mapLayers, {});
    LoadWorld();
    model.map.mapLayers = std::move(layers);
}

void MapTest::MoveCamera(float x, float z, float height) {
    MapMgr::SetLookAtPosition(x, z, height);
    MapMgr::SetZoom(MapMgr::CalculateCameraZoom(height));
    CameraRig::Get().NoteMove(height);
}

void MapTest::RunMapFrames(int count) {
    for (int frame = 0; frame < count; ++frame) {
        MapMgr::LateUpdate();
        RunFrame();
    }
}

void MapTest::RequestView(const Rect& viewport, float zoom) {
    TheMap().SetViewport(viewport);
    for (int index = 0; index < TheMap().GetMapLayerCount(); ++index)
        TheMap().GetMapLayer(index)->UpdateViewport(viewport, zoom);
}

void MapTest::ShowView(const Rect& viewport, float zoom) {
    RequestView(viewport, zoom);
    for (int frame = 0; frame < 2; ++frame) TheMap().LateUpdate();
}

std::vector<Ref<SceneObject>> MapTest::ShownObjects(std::string_view layerName) {
    std::vector<Ref<SceneObject>> objects =
        MapMgr::MapRoot()->Find(MapDef::MAP_LAYER_NAME)->Find(layerName)->Children();
    // An object below an inactive parent counts as hidden too.
    std::erase_if(objects, [](Ref<SceneObject> object) { return !object->ActiveInHierarchy(); });
    return objects;
}

MapTest::Counts MapTest::Shown(std::string_view layerName) {
    Counts counts;
    for (const Ref<SceneObject>& object : ShownObjects(layerName))
        ++counts[object->Name().substr(0, object->Name().find('('))];
    return counts;
}

}  // namespace Qelt::Map
