// Reads the bytes as a map file, shows the map at all heights and unloads it.

#include "engine/loop/Application.h"
#include "engine/platform/Screen.h"
#include "map/file/MapBinaryImporter.h"
#include "map/hosts/MapMgr.h"
#include "map/kernel/CameraRig.h"
#include "map/kernel/Map.h"
#include "map/layers/objects/ModelLayer.h"
#include "tests/support/map/SmallWorld.h"

namespace Qelt::Map {
namespace {

// The folder is static because the assets shipped into it are needed for each later input. The
// return value only lets a static variable in the entry point run this once.
bool PrepareFlights() {
    static const TemporaryFolder folder;
    SmallWorld::Ship(SmallWorld::AllAssets(), folder);
    Screen::SetNativeSize(720, 1280);
    return true;
}

// Takes one map through a whole life, from Init to DeInit, so that the next input starts without a
// loaded map.
void FlyOver(const PlivetData& model) {
    MapMgr::Init();
    MapMgr::LoadMap(model, 100, 100);
    // Created here, because no layer wrapper creates this class.
    const auto models = std::make_shared<ModelLayer>();
    const config::MapLayerData* record = model.GetMapLayerData("LayerDynamicObject");
    // A map without this layer gives a null record. Load is then skipped, and the models stay out
    // of the flight below.
    const bool hasModels = record && models->Load(*record);

    // The heights climb from 15 to 6000 and then drop to 70, so the map is also shown while coming
    // back down. Obstacles are on at 15, 40 and 70 only.
    for (const float height : {15, 40, 200, 2000, 6000, 70}) {
        MapMgr::SetLookAtPosition(height, 100, height);
        MapMgr::SetZoom(MapMgr::CalculateCameraZoom(height));
        CameraRig::Get().NoteMove(height);
        MapMgr::OnShowNPC(1, {height, 0, 100}, 30);
        MapMgr::LateUpdate();
        if (hasModels) models->UpdateViewport(MapMgr::viewport(), MapMgr::GetZoom());
        MapMgr::OnHideNPC(1);
        MapMgr::ShowObstacles(height < 100);
        MapMgr::IsIntersectWithObstacle(100, height, height / 2);
    }
    MapMgr::DeInit();
    Application::RunFrame();
}

}  // namespace
}  // namespace Qelt::Map

extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
    [[maybe_unused]] static const bool prepared = Qelt::Map::PrepareFlights();
    Qelt::Map::PlivetData model;
    try {
        model = Qelt::Map::MapBinaryImporterManager::Read({data, size}, "fuzzed");
    } catch (const std::runtime_error&) {
        return 0;  // Rejecting the file is correct.
    }
    // A model can also come back with a reason in whyEmpty. It is not flown over.
    if (model.whyEmpty.empty()) Qelt::Map::FlyOver(model);
    return 0;
}
