#pragma once

#include <string>
#include <vector>

#include "base/Result.h"

/// Reads level files, which contain the enemy's soldiers. The first line is the army level of all soldiers. Each
/// further line is a row of comma-separated soldier kinds, with 0 for an empty place. The first value of a row is in
/// the front.
class GameLevelUtils {
public:
    /// Followed by the number of the file and ".bytes".
    static constexpr char kPathStem[] = "Assets/Vt6/Vt6Demo/ResourceRoot/Config/Level/level";

    /// Army ids, or 0. Empty rows at the end are removed, unless all are empty.
    using Rows = std::vector<std::vector<int>>;

    /// `level` is the number of the file.
    static Result<Rows> LoadGameLevel(int level);
    /// Errors contain the path.
    static Result<Rows> ParseGameLevel(const std::string& path);
    /// Fails if there are more than 21 rows, or more than 21 values in a row. Errors begin with the number of the line.
    static Result<Rows> ParseLevelText(std::string_view text);
    static bool HasSoldiers(const Rows& rows);
};
