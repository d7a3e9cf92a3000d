#pragma once

#include <string>
#include <vector>

#include "base/Result.h"

/// Reads level files. The first line is the army level of all soldiers; each further line is a row of kinds, with
/// commas between them and 0 for nobody. The first value of a row stands in front.
class GameLevelUtils {
public:
    /// The number of the file and ".bytes" follow.
    static constexpr char kPathStem[] = "Assets/Vt6/Vt6Demo/ResourceRoot/Config/Level/level";

    /// Army ids, or 0. Empty rows at the end are dropped, unless all are empty.
    using Rows = std::vector<std::vector<int>>;

    /// `level` is the number of its file.
    static Result<Rows> LoadGameLevel(int level);
    /// A failure names the path.
    static Result<Rows> ParseGameLevel(const std::string& path);
    /// Fails beyond 21 by 21. A failure begins with its line's number.
    static Result<Rows> ParseLevelText(std::string_view text);
    static bool HasSoldiers(const Rows& rows);
};
