#pragma once

#include <optional>

#include "map/file/PlivetData.h"

namespace Qelt::Map {

class ITouchManagerImpl;
class Map;

/// Functions that every host needs, with or without `MapMgr`.
class RawMapMgr {
public:
    /// Sets the source of touches. Null selects the device's touches and the mouse wheel.
    static void Init(std::unique_ptr<ITouchManagerImpl> impl);
    /// Passes this frame's touches to the gestures. Call it once a frame.
    static void Update();

    /// Reads a map file and selects the device's own touches. Returns nothing and logs an error if the file is missing
    /// or damaged.
    static std::optional<PlivetData> LoadMapData(const std::string& dataPath);
    /// Gives the panels the map's camera and its zoom changes.
    static void ConnectPanels(Map& map);
    /// Returns the current map, or null.
    static Map* map();
};

}  // namespace Qelt::Map
