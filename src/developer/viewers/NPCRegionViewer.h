#pragma once

#include <span>

#include "engine/maths/Color.h"

namespace Qelt::Map {

/// Colours the regions of the current map by their levels. Higher levels are darker.
class NPCRegionViewer {
public:
    /// Replaces the regions that are shown now. `regionLevels` contains the levels row by row, starting at the map's
    /// origin. Does nothing if there is no map. Logs an error and changes nothing if there are too few levels or too
    /// many regions, or if the region size is not positive. `showText` is ignored.
    static void Create(std::span<const int> regionLevels, int regionMaxLevel, float regionWidth, float regionHeight,
                       Color lighterColor, Color darkerColor, bool showText);
    static void OnDestroy();

    static void SetVisible(bool visible);
    static bool visible();
};

}  // namespace Qelt::Map
