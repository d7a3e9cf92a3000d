#pragma once

#include <string>
#include <string_view>
#include <vector>

class Text;

namespace Qelt::Common {

/// Splits rich text into lines that fit the label's width. A line may end after any character. Measures the text in the
/// normal style, so bold lines may be too long. Characters that the font lacks have no width. A tag that spans several
/// lines is closed and reopened on each line. Nested tags are not supported.
std::vector<std::string> SplitBattleLogText(Text& text, std::string_view value);

}  // namespace Qelt::Common
