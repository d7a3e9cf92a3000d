#pragma once

#include <string>

namespace Cfg::H {

class AnyColumn;

// Strict checks of cells. `src/packer` uses them for the game's content, and the client only for data patches. In all
// other files, the client reads most cells of a wrong type as 0 or empty.

/// Throws if the text is not a whole number.
int WholeNumber(const std::string& text);
/// Throws if the cell does not match the column's type. Also stores the cell's value in the column.
void CheckType(AnyColumn& column, const std::string& cell);

}  // namespace Cfg::H
