#pragma once

#include <string>
#include <string_view>
#include <vector>

class Text;

namespace Qelt::Common {

/// Splits rich text into lines that fit the label's width, at any character. Measures the text in the normal style, so
/// bold lines may be too long. A tag that spans several lines is closed and reopened on each. Nested tags are not
/// supported. Characters that the font lacks have no width.
std::vector<std::string> SplitBattleLogText(Text& text, std::string_view value);

}  // namespace Qelt::Common
