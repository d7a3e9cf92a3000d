#pragma once

#include <string_view>
#include <vector>

#include "base/Result.h"

/// Reads level and area files, whose lines are comma-separated numbers.
namespace NumberGrid {

using Rows = std::vector<std::vector<int>>;

/// Returns no numbers for an empty line. Fractions are truncated, and invalid numbers become 0.
std::vector<int> ReadLine(std::string_view line, char separator = ',');
/// Returns a row for each line, without empty lines at the end. Skips a byte-order mark.
Rows Read(std::string_view text);
/// Fails if the rows do not fit into the grid of 21 by 21 soldiers. The error begins with the number of the line.
/// `firstLine` is the number of the line with the first row.
Status CheckSize(const Rows& rows, int firstLine);

}  // namespace NumberGrid
