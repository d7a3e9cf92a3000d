#pragma once

#include <string>
#include <string_view>
#include <vector>

class Text;

/// The framework's toolbox: rich text.
namespace Qelt::Common {

/// Cuts rich text, between any two characters, into lines that fit the label's width. A span that is cut is closed at
/// the end of its line and opened again on the next; spans do not nest. A character that the font lacks has no width.
std::vector<std::string> SplitBattleLogText(Text& text, std::string_view value);

}  // namespace Qelt::Common
