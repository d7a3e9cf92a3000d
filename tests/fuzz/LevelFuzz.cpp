// Reads a text as a level file and as the area file. Each accepted soldier must have a position and an area.

#include <cstdlib>

#include "battle/armies/ArmyFormationUtils.h"
#include "battle/levels/GameLevel.h"

extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
    const std::string_view text(reinterpret_cast<const char*>(data), size);
    if (const auto areas = ArmyFormationUtils::ParseAreas(text)) ArmyFormationUtils::ARMY_SOLIDER_AREA_ARR = *areas;

    const Result<GameLevelUtils::Rows> rows = GameLevelUtils::ParseLevelText(text);
    if (!rows) return 0;
    for (int row = 0; row < std::ssize(*rows); ++row) {
        for (int depth = 0; depth < std::ssize((*rows)[row]); ++depth) {
            if ((*rows)[row][depth] < 0) std::abort();
            // These throw for positions outside the grid.
            GameLevel::GetSoldierPos(row, depth, /*isEventNumberRow=*/false);
            ArmyFormationUtils::GetSoliderAreaInfo(depth, row);
        }
    }
    return 0;
}
