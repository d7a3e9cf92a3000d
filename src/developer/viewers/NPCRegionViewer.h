#pragma once

#include <span>

#include "engine/maths/Color.h"

namespace Qelt::Map {

/// Colours the regions of the current map by their levels. Higher levels are darker.
class NPCRegionViewer {
public:
    /// Replaces the regions that are shown now. `regionLevels` are row by row from the map's origin. Does nothing
    /// without a map. If there are too few levels, too many regions, or a region has no size, logs an error and changes
    /// nothing. `showText` is ignored.
    static void Create(std::span<const int> regionLevels, int regionMaxLevel, float regionWidth, float regionHeight,
                       Color lighterColor, Color darkerColor, bool showText);
    static void OnDestroy();

    static void SetVisible(bool visible);
    static bool visible();
};

}  // namespace Qelt::Map
