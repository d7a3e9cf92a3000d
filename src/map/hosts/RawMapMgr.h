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
    /// Gives this frame's touches to the gestures. Only the first call of a frame does anything.
    static void Update();

    /// Reads a map file, and goes back to the device's own touches. Nothing, and one error in the log, for a file that
    /// is missing or cannot be read.
    static std::optional<PlivetData> LoadMapData(const std::string& dataPath);
    /// Lets the panels hear the zoom of a loaded map, and see through its camera.
    static void ConnectPanels(Map& map);
    /// The current map, or null.
    static Map* map();
};

}  // namespace Qelt::Map
