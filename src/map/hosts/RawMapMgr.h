#pragma once

#include <optional>

#include "map/file/PlivetData.h"

namespace Qelt::Map {

class ITouchManagerImpl;
class Map;

/// Functions for classes that load a map. `MapMgr` and `MapModule` use them.
class RawMapMgr {
public:
    /// Sets the source of touches. Null selects the device's touches and the mouse wheel.
    static void Init(std::unique_ptr<ITouchManagerImpl> impl);
    /// Passes this frame's touches to the gestures. Call this function once a frame.
    static void Update();

    /// Reads a map file, and then calls `Init(nullptr)`. If the file cannot be read, logs an error and returns nothing.
    static std::optional<PlivetData> LoadMapData(const std::string& dataPath);
    /// Passes the map's camera to the user interface, and notifies the user interface when the zoom changes.
    static void ConnectPanels(Map& map);
    static Map* map();
};

}  // namespace Qelt::Map
