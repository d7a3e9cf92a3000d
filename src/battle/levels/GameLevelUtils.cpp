/*
 * Turns the text of a level file into a grid of army ids. `LoadGameLevel` builds the path,
 * `ParseGameLevel` loads the text and puts the path in front of errors, and `ParseLevelText` does
 * the conversion, which practices also use directly.
 */
#include "battle/levels/GameLevelUtils.h"

#include <algorithm>
#include <limits>

#include "base/Format.h"
#include "battle/levels/NumberGrid.h"
#include "core/resources/ResourceMgr.h"

namespace {

/// Returns 0, which means an empty place, if `kind` is below 1. Otherwise, returns the army id for the soldier kind and
/// level, limited to the positive values of an `int`.
int ArmyIdOf(int kind, int armyLevel) {
    // Kind 1 at army level 1 gives 100000 + 1000 + 1 = 101001. The sum is 64 bits wide so that a
    // huge kind cannot overflow, and the lower limit of 1 keeps a negative army level from
    // producing 0, the mark of an empty place.
    if (kind < 1) return 0;
    return std::clamp<int64_t>(100000 + int64_t{kind} * 1000 + armyLevel, 1, std::numeric_limits<int>::max());
}

bool IsEmptyRow(const std::vector<int>& row) { return std::ranges::count(row, 0) == std::ssize(row); }

}  // namespace

Result<GameLevelUtils::Rows> GameLevelUtils::LoadGameLevel(int level) {
    if (level < 1) return Failure{Format("There is no level {0}", level)};
    return ParseGameLevel(Format("{0}{1}{2}", kPathStem, level, ".bytes"));
}

Result<GameLevelUtils::Rows> GameLevelUtils::ParseGameLevel(const std::string& path) {
    const std::optional<std::string> text = path.empty() ? std::nullopt : Qelt::ResourceMgr::LoadText(path);
    if (!text) return Failure{Format("The level file {0} is missing", path)};
    const Result<Rows> rows = ParseLevelText(*text);
    return rows ? rows : Failure{Format("{0}:{1}", path, rows.Error())};
}

Result<GameLevelUtils::Rows> GameLevelUtils::ParseLevelText(std::string_view text) {
    Rows rows = NumberGrid::Read(text);
    const int armyLevel = rows.empty() || rows.front().empty() ? 0 : rows.front().front();
    if (!rows.empty()) rows.erase(rows.begin());
    for (std::vector<int>& row : rows) {
        for (int& place : row) place = ArmyIdOf(place, armyLevel);
    }

    // Without a soldier in some row, the loop would remove every row and then call `back` on an
    // empty list.
    if (HasSoldiers(rows)) {
        while (IsEmptyRow(rows.back())) rows.pop_back();
    }
    if (const Status fits = NumberGrid::CheckSize(rows, /*firstLine=*/2); !fits) return Failure{fits.Error()};
    return rows;
}

bool GameLevelUtils::HasSoldiers(const Rows& rows) { return !std::ranges::all_of(rows, IsEmptyRow); }
