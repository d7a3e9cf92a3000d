#pragma once

#include <optional>

#include "map/file/PlivetData.h"

namespace Qelt::Map {

class ITouchManagerImpl;
class Map;

/// What every host needs, with or without `MapMgr`.
class RawMapMgr {
public:
    /// Where the touches come from; null stands for the device's fingers and the mouse's wheel.
    static void Init(std::unique_ptr<ITouchManagerImpl> impl);
    /// Passes this frame's touches to the gestures. Called once a frame.
    static void Update();

    /// Reads a map file and returns to the device's own touches. Returns nothing and logs an error if the file is
    /// missing or cannot be read.
    static std::optional<PlivetData> LoadMapData(const std::string& dataPath);
    /// Lets the panels hear the zoom of a loaded map, and see through its camera.
    static void ConnectPanels(Map& map);
    /// The current map, or null.
    static Map* map();
};

}  // namespace Qelt::Map
