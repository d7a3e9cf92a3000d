#pragma once

#include <string>

#include "base/Result.h"
#include "battle/armies/ArmyConfig.h"
#include "battle/units/SpriteEnums.h"

enum class PlayerArmyFormationEnum { ONLY_ONE, THREE, FIVE, SEVEN, NINE };

/// Maps the board's cells onto the grid of 21 by 21 soldiers, and knows the area of each place of that grid.
class ArmyFormationUtils {
public:
    static constexpr char CSV_FILE_PATH[] = "Assets/Vt6/Vt6Demo/ResourceRoot/Config/Formation/Formation.bytes";

    using AreaMap = std::array<std::array<SoliderAreaEnum, ArmyConfig::GAME_LEVLE_ARMY_COL_COUNT>,
                               ArmyConfig::GAME_LEVLE_ARMY_ROW_COUNT>;

    /// The grid's row where the cell's block begins. A cell below 0 counts as cell 0.
    static int GetRowByPosID(int posID);
    /// The grid's column where the cell's block begins. A cell below 0 counts as cell 0.
    static int GetColByPosID(int posID);
    static Vector3 GetArmyCellCenterPos(int posId) { return ArmyConfig::ARMY_CELL_CENTER_POS.at(posId); }
    /// In the world: the place `i`, `j` of the pattern around a centre that is given in steps of the grid.
    static Vector3 PatternPlace(Vector3 center, int i, int j);

    /// A count without a pattern of its own gives a single soldier.
    static PlayerArmyFormationEnum GetArmyFromationFormArmyNum(int num);
    static const ArmyConfig::Pattern& GetArmyFormationPosArray(PlayerArmyFormationEnum formation);

    /// Rows run back from the front.
    static SoliderAreaEnum GetSoliderAreaInfo(int row, int col) { return ARMY_SOLIDER_AREA_ARR.at(row).at(col); }
    /// Reads the area file. One that is missing or too large is reported and changes nothing.
    static void InitSoliderAreaInfo();
    /// Writes the lines of `text` over `areas`; what they do not name stays. A failure begins with its line's number.
    static Result<AreaMap> ParseAreas(std::string_view text, AreaMap areas = {});

    static inline AreaMap ARMY_SOLIDER_AREA_ARR{};
};
