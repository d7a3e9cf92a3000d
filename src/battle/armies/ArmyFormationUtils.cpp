/*
 * Converts a cell number and a place inside the cell to grid indexes and a world position, and
 * picks the pattern of places for an army. The number of soldiers selects a formation, which
 * selects a constant pattern. The area map is shared state: it is replaced as a whole, after the
 * file has been loaded and parsed without an error.
 */
#include "battle/armies/ArmyFormationUtils.h"

#include <algorithm>

#include "battle/levels/NumberGrid.h"
#include "core/log/D.h"
#include "core/resources/ResourceMgr.h"

int ArmyFormationUtils::GetRowByPosID(int posID) {
    // The division must come first, because it drops the column. Cell 16 gives 16 / 7 = 2 and then
    // row 2 * 3 = 6. Its column is 16 % 7 * 3 = 6.
    return std::max(0, posID) / ArmyConfig::ARMY_CELL_COL_COUNT * ArmyConfig::FORMATION_ARRAY_ROW_COUNT;
}

int ArmyFormationUtils::GetColByPosID(int posID) {
    return std::max(0, posID) % ArmyConfig::ARMY_CELL_COL_COUNT * ArmyConfig::FORMATION_ARRAY_COL_COUNT;
}

Vector3 ArmyFormationUtils::PatternPlace(Vector3 center, int i, int j) {
    // `place` is two grid steps too far along z. `SELF_ARMY_CENTER_POS_OFFSET` corrects this.
    const Vector3 place = center - Vector3{i - 1.0f, 0, -1.0f - j};
    // The centre of cell 0 is (9, 0, -9). With `i` = 1 and `j` = 1, `place` is (9, 0, -7) and the
    // result is (3.6, 0.27, -3.6).
    return place * ArmyConfig::ARMY_SOLDIER_POS_SCALE + ArmyConfig::SELF_ARMY_CENTER_POS_OFFSET;
}

PlayerArmyFormationEnum ArmyFormationUtils::GetArmyFromationFormArmyNum(int num) {
    switch (num) {
        case ArmyConfig::ARMY_NUM3: return PlayerArmyFormationEnum::THREE;
        case ArmyConfig::ARMY_NUM5: return PlayerArmyFormationEnum::FIVE;
        case ArmyConfig::ARMY_NUM7: return PlayerArmyFormationEnum::SEVEN;
        case ArmyConfig::ARMY_NUM9: return PlayerArmyFormationEnum::NINE;
        default: return PlayerArmyFormationEnum::ONLY_ONE;
    }
}

const ArmyConfig::Pattern& ArmyFormationUtils::GetArmyFormationPosArray(PlayerArmyFormationEnum formation) {
    switch (formation) {
        case PlayerArmyFormationEnum::THREE: return ArmyConfig::FORMATION_THREE_POS_ARRAY;
        case PlayerArmyFormationEnum::FIVE: return ArmyConfig::FORMATION_FIVE_POS_ARRAY;
        case PlayerArmyFormationEnum::SEVEN: return ArmyConfig::FORMATION_SEVEN_POS_ARRAY;
        case PlayerArmyFormationEnum::NINE: return ArmyConfig::FORMATION_NINE_POS_ARRAY;
        default: return ArmyConfig::FORMATION_ONLY_ONE_POS_ARRAY;
    }
}

void ArmyFormationUtils::InitSoliderAreaInfo() {
    const std::optional<std::string> text = Qelt::ResourceMgr::LoadText(CSV_FILE_PATH);
    if (!text) return Qelt::D::Error("The area file {0} is missing", CSV_FILE_PATH);
    // The current map is passed in, so places that the file does not cover keep their areas.
    const Result<AreaMap> areas = ParseAreas(*text, ARMY_SOLIDER_AREA_ARR);
    if (!areas) return Qelt::D::Error("{0}:{1}", CSV_FILE_PATH, areas.Error());
    ARMY_SOLIDER_AREA_ARR = *areas;
}

Result<ArmyFormationUtils::AreaMap> ArmyFormationUtils::ParseAreas(std::string_view text, AreaMap areas) {
    const NumberGrid::Rows rows = NumberGrid::Read(text);
    // This check must precede the loops, because the indexing below does not check its bounds.
    if (const Status fits = NumberGrid::CheckSize(rows, /*firstLine=*/1); !fits) return Failure{fits.Error()};
    for (size_t row = 0; row < rows.size(); ++row) {
        for (size_t col = 0; col < rows[row].size(); ++col) {
            areas[row][col] = static_cast<SoliderAreaEnum>(rows[row][col]);
        }
    }
    return areas;
}
