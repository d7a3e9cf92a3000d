#pragma once

#include <string>

namespace Cfg::H {

class AnyColumn;

// Reading a table takes a cell of the wrong type for 0 or nothing. These are for those who must refuse it, and throw.

/// Throws for a text that is no whole number.
int WholeNumber(const std::string& text);
/// Throws for a cell that does not fit the column's type. The column holds the cell's value afterwards.
void CheckType(AnyColumn& column, const std::string& cell);

}  // namespace Cfg::H
