#pragma once

#include <span>

#include "engine/maths/Color.h"

namespace Qelt::Map {

/// Shades the regions of the current map by their levels: the higher, the darker.
class NPCRegionViewer {
public:
    /// Shows these regions in place of those before; nothing happens without a map. The levels run row by row from the
    /// map's origin. Too few of them, or regions without a size, are logged and change nothing. No text is ever shown.
    static void Create(std::span<const int> regionLevels, int regionMaxLevel, float regionWidth, float regionHeight,
                       Color lighterColor, Color darkerColor, bool showText);
    static void OnDestroy();

    static void SetVisible(bool visible);
    static bool visible();
};

}  // namespace Qelt::Map
