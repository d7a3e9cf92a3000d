/*
 * Converts text into rows of integers and checks them against the size of the battle grid. `Read`
 * splits the text into lines and passes each to `ReadLine`; `CheckSize` is a separate step, so
 * callers can trim the rows first.
 */
#include "battle/levels/NumberGrid.h"

#include "base/Format.h"
#include "base/Lines.h"
#include "base/Strings.h"
#include "base/TextDecoding.h"
#include "battle/armies/ArmyConfig.h"
#include "foundation/config/cells/CParse.h"

namespace NumberGrid {

std::vector<int> ReadLine(std::string_view line, char separator) {
    std::vector<int> numbers;
    if (line.empty()) return numbers;
    for (const std::string_view field : Strings::Split(line, separator))
        numbers.push_back(Cfg::H::CParse::ReadInteger(field));
    return numbers;
}

Rows Read(std::string_view text) {
    // Left in place, the mark would become part of the first number and make it invalid.
    if (text.starts_with(kUtf8ByteOrderMark)) text.remove_prefix(kUtf8ByteOrderMark.size());
    Rows rows;
    // Empty lines between others stay as empty rows, so an index still corresponds to a line
    // number.
    for (const std::string_view line : SplitLines(text)) rows.push_back(ReadLine(line));
    while (!rows.empty() && rows.back().empty()) rows.pop_back();
    return rows;
}

Status CheckSize(const Rows& rows, int firstLine) {
    constexpr int kRows = ArmyConfig::GAME_LEVLE_ARMY_ROW_COUNT;
    constexpr int kColumns = ArmyConfig::GAME_LEVLE_ARMY_COL_COUNT;
    for (int row = 0; row < std::ssize(rows); ++row) {
        // Indexes start at 0, so reaching index 21 means that there is a 22nd row.
        if (row == kRows) return Failure{Format("{0}: more than {1} rows", firstLine + row, kRows)};
        if (std::ssize(rows[row]) > kColumns) {
            return Failure{Format("{0}: more than {1} values in a row", firstLine + row, kColumns)};
        }
    }
    return {};
}

}  // namespace NumberGrid
