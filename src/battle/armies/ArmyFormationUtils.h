#pragma once

#include <string>

#include "base/Result.h"
#include "battle/armies/ArmyConfig.h"
#include "battle/units/SpriteEnums.h"

enum class PlayerArmyFormationEnum { ONLY_ONE, THREE, FIVE, SEVEN, NINE };

/// Maps the cells of the board to the grid of 21 by 21 soldiers, and stores the area of each grid position.
class ArmyFormationUtils {
public:
    static constexpr char CSV_FILE_PATH[] = "Assets/Vt6/Vt6Demo/ResourceRoot/Config/Formation/Formation.bytes";

    using AreaMap = std::array<std::array<SoliderAreaEnum, ArmyConfig::GAME_LEVLE_ARMY_COL_COUNT>,
                               ArmyConfig::GAME_LEVLE_ARMY_ROW_COUNT>;

    /// Returns the first grid row of the cell. Negative cells count as cell 0.
    static int GetRowByPosID(int posID);
    /// Returns the first grid column of the cell. Negative cells count as cell 0.
    static int GetColByPosID(int posID);
    static Vector3 GetArmyCellCenterPos(int posId) { return ArmyConfig::ARMY_CELL_CENTER_POS.at(posId); }
    /// Returns the world position for row `i` and column `j` of a pattern. `center` is in grid steps.
    static Vector3 PatternPlace(Vector3 center, int i, int j);

    /// Returns `ONLY_ONE` if there is no pattern for `num` soldiers.
    static PlayerArmyFormationEnum GetArmyFromationFormArmyNum(int num);
    static const ArmyConfig::Pattern& GetArmyFormationPosArray(PlayerArmyFormationEnum formation);

    /// Row 0 is the front.
    static SoliderAreaEnum GetSoliderAreaInfo(int row, int col) { return ARMY_SOLIDER_AREA_ARR.at(row).at(col); }
    /// Reads the area file. If the file is missing or too large, reports that and keeps the old areas.
    static void InitSoliderAreaInfo();
    /// Returns `areas` with the values in `text` replaced. Errors begin with the number of the line.
    static Result<AreaMap> ParseAreas(std::string_view text, AreaMap areas = {});

    static inline AreaMap ARMY_SOLIDER_AREA_ARR{};
};
