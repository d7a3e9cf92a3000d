#pragma once

#include <string_view>
#include <vector>

#include "base/Result.h"

/// What level and area files have in common: lines of numbers with commas between them.
namespace NumberGrid {

using Rows = std::vector<std::vector<int>>;

/// An empty line has no numbers. A fraction is cut off, and what is no number is 0.
std::vector<int> ReadLine(std::string_view line, char separator = ',');
/// A row for each line, but none for empty lines at the end. A byte-order mark is skipped.
Rows Read(std::string_view text);
/// Whether the rows fit the soldier grid. A failure begins with the number of the line, where the first row is
/// `firstLine`.
Status CheckSize(const Rows& rows, int firstLine);

}  // namespace NumberGrid
