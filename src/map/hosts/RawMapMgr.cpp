/*
 * Connects a loaded map to touch input and to the user interface. A host calls `LoadMapData`
 * first, then `ConnectPanels` with the map it has built, and then `Update` in each frame.
 */
#include "map/hosts/RawMapMgr.h"

#include "core/log/D.h"
#include "map/file/MapBinaryImporter.h"
#include "map/kernel/Map.h"
#include "map/touch/GestureManager.h"
#include "map/touch/TouchManager.h"
#include "ui/panels/GameHooks.h"

namespace Qelt::Map {

void RawMapMgr::Init(std::unique_ptr<ITouchManagerImpl> impl) { TouchManager::Init(std::move(impl)); }

void RawMapMgr::Update() {
    std::vector<ITouch*> validTouches;
    TouchManager::debugGetTouches4Map(validTouches);
    GestureManager::Update(validTouches);
    TouchManager::Update();
}

std::optional<PlivetData> RawMapMgr::LoadMapData(const std::string& dataPath) {
    std::string reason;
    try {
        PlivetData model = MapBinaryImporterManager::Load(dataPath);
        // Loading can fail with an exception or with a model that carries a reason. Both paths end
        // in the same log message below.
        if (model.whyEmpty.empty()) {
            // Reached only on success, so a failed load leaves the present touch source in place.
            Init(nullptr);
            return model;
        }
        reason = model.whyEmpty;
    } catch (const std::runtime_error& error) {
        reason = error.what();
    }
    D::Error("The map {0} cannot be loaded: {1}", dataPath, reason);
    return std::nullopt;
}

void RawMapMgr::ConnectPanels(Map& map) {
    ::UI::GameHooks::Get().map.camera = map.camera();
    // The handler captures nothing and looks up the hooks at each call.
    map.ZoomChangeEvent.Add([](float zoom) { ::UI::GameHooks::Get().map.zoomChanged.Invoke(zoom); });
}

Map* RawMapMgr::map() { return Map::currentMap(); }

}  // namespace Qelt::Map
