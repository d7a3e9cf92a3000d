#pragma once

#include <optional>

#include "map/file/PlivetData.h"

namespace Qelt::Map {

class ITouchManagerImpl;
class Map;

/// Functions for every class that loads a map, with or without `MapMgr`.
class RawMapMgr {
public:
    /// Sets the source of touches. Null selects the device's touches and the mouse wheel.
    static void Init(std::unique_ptr<ITouchManagerImpl> impl);
    /// Passes this frame's touches to the gestures. Call it once a frame.
    static void Update();

    /// Reads a map file. Then resets the source of touches to the device, like `Init` with null. Returns nothing and
    /// logs an error if the file cannot be read.
    static std::optional<PlivetData> LoadMapData(const std::string& dataPath);
    /// Lets the user interface use the map's camera, and notifies it of changes of the zoom.
    static void ConnectPanels(Map& map);
    /// Returns the current map, or null.
    static Map* map();
};

}  // namespace Qelt::Map
