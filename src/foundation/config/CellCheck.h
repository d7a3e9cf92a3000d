#pragma once

#include <string>

namespace Cfg::H {

class AnyColumn;

// Reading a table takes a cell of the wrong type for 0 or nothing. These are for those who must refuse it, and throw.

int WholeNumber(const std::string& text);
/// The column holds the cell's value afterwards.
void CheckType(AnyColumn& column, const std::string& cell);

}  // namespace Cfg::H
