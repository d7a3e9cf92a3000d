#pragma once

#include <string>

namespace Cfg::H {

class AnyColumn;

// Strict checks for the cells of config tables. Used by `src/packer` and for data patches, because the client reads a
// malformed number as 0.

/// Throws if the text is not a whole number.
int WholeNumber(const std::string& text);
/// Throws if the cell does not match the column's type. An empty cell is a valid number. Also stores the cell's value
/// in the column.
void CheckType(AnyColumn& column, const std::string& cell);

}  // namespace Cfg::H
