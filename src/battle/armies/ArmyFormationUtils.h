#pragma once

#include <string>

#include "base/Result.h"
#include "battle/armies/ArmyConfig.h"
#include "battle/units/SpriteEnums.h"

enum class PlayerArmyFormationEnum { ONLY_ONE, THREE, FIVE, SEVEN, NINE };

/// Converts cells of the player's board to places in the grid of 21 by 21 soldiers. Also stores the area (front, middle
/// or back; left or right) of each place in the grid.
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
    /// Returns the world position of the soldier in row `i` and column `j` of a cell. `center` is the cell's centre in
    /// grid steps.
    static Vector3 PatternPlace(Vector3 center, int i, int j);

    /// Returns `ONLY_ONE` if no formation has `num` soldiers.
    static PlayerArmyFormationEnum GetArmyFromationFormArmyNum(int num);
    static const ArmyConfig::Pattern& GetArmyFormationPosArray(PlayerArmyFormationEnum formation);

    /// Row 0 is the front.
    static SoliderAreaEnum GetSoliderAreaInfo(int row, int col) { return ARMY_SOLIDER_AREA_ARR.at(row).at(col); }
    /// Reads the area file. If the file is missing or too large, logs an error and keeps the old areas.
    static void InitSoliderAreaInfo();
    /// Returns a copy of `areas`, updated with the values in `text`. Error messages begin with the line number.
    static Result<AreaMap> ParseAreas(std::string_view text, AreaMap areas = {});

    static inline AreaMap ARMY_SOLIDER_AREA_ARR{};
};
