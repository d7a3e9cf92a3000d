#pragma once

#include <string_view>

namespace Cfg::H {

/// A rule for the cells of a column, besides their type. Checked by `src/packer` when it packs the tables, not by the
/// client. Only `Ascending` applies to empty cells. It reads them as 0.
struct CellRule {
    enum class Kind { None, Rows, TextKey, Asset, Sprite, Weights, Ascending };

    /// The cell is an id or a list of ids of another table. Ids below 1 are allowed.
    static constexpr CellRule RowOf(std::string_view table) { return {Kind::Rows, table}; }
    /// The cell is a key of the language tables.
    static constexpr CellRule TextKey() { return {Kind::TextKey, {}}; }
    /// The cell is the path of an asset, or the part of the path that replaces {0} in `pattern`.
    static constexpr CellRule AssetAt(std::string_view pattern = "{0}") { return {Kind::Asset, pattern}; }
    static constexpr CellRule SpriteIn(std::string_view atlas) { return {Kind::Sprite, atlas}; }
    /// The cell has one weight for each element of the list in another column.
    static constexpr CellRule WeightsOf(std::string_view column) { return {Kind::Weights, column}; }
    /// The number is greater than the number in the previous row.
    static constexpr CellRule Ascending() { return {Kind::Ascending, {}}; }

    Kind kind = Kind::None;
    std::string_view subject;
};

}  // namespace Cfg::H
