#pragma once

#include <string_view>

namespace Cfg::H {

/// What the cells of a column must keep to beyond their type. The packer holds the content to it; the client does not
/// look at it. An empty text and an id below 1 name nothing, and are always allowed.
struct CellRule {
    enum class Kind { None, Rows, TextKey, Asset, Sprite, Weights, Ascending };

    /// An id, or a list of ids, of another table.
    static constexpr CellRule RowOf(std::string_view table) { return {Kind::Rows, table}; }
    /// A key of the language tables.
    static constexpr CellRule TextKey() { return {Kind::TextKey, {}}; }
    /// An asset whose path is the pattern with the cell for its {0}.
    static constexpr CellRule AssetAt(std::string_view pattern = "{0}") { return {Kind::Asset, pattern}; }
    static constexpr CellRule SpriteIn(std::string_view atlas) { return {Kind::Sprite, atlas}; }
    /// One weight for each entry of another column of the row.
    static constexpr CellRule WeightsOf(std::string_view column) { return {Kind::Weights, column}; }
    /// Greater than in the row before.
    static constexpr CellRule Ascending() { return {Kind::Ascending, {}}; }

    Kind kind = Kind::None;
    std::string_view subject;
};

}  // namespace Cfg::H
