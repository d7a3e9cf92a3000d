#pragma once

#include <string>
#include <vector>

#include "base/Result.h"

/// Reads level files, which contain the enemy's soldiers. The first line is the army level of all soldiers. Each
/// further line is a row of comma-separated soldier kinds, with 0 for an empty place. The first value of a row is in
/// the front.
class GameLevelUtils {
public:
    /// The start of the path of every level file. The number of the file and ".bytes" follow.
    static constexpr char kPathStem[] = "Assets/Vt6/Vt6Demo/ResourceRoot/Config/Level/level";

    /// The army id for each place of the grid, or 0 for an empty place. Empty rows at the end are removed, unless all
    /// rows are empty.
    using Rows = std::vector<std::vector<int>>;

    /// `level` is the number of the file.
    static Result<Rows> LoadGameLevel(int level);
    static Result<Rows> ParseGameLevel(const std::string& path);
    /// Fails if there are more than 21 rows, or more than 21 values in a row. Errors begin with the number of the line.
    static Result<Rows> ParseLevelText(std::string_view text);
    static bool HasSoldiers(const Rows& rows);
};
