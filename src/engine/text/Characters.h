#pragma once

#include <cstddef>
#include <string_view>

namespace Characters {

/// A placeholder for a picture in a text.
constexpr char32_t kPicture = 0xFFFC;

/// True for code points that have no glyph, such as control codes, joiners, direction marks and variation selectors.
bool IsInvisible(char32_t code);
/// True for the tab and for Unicode spaces such as the no-break space, but not for U+0020.
bool IsOtherSpace(char32_t code);
/// True for code points that turn the previous character into a colour emoji, or join emoji.
bool SelectsEmoji(char32_t code);
/// Returns whether a line may be broken between two neighbouring characters. The first matching rule applies:
///
/// - Before a space: no.
/// - After a space: yes.
/// - Before closing punctuation or after opening punctuation: no.
/// - After a hyphen or dash: yes, unless a digit follows.
/// - Next to Chinese and Japanese characters, emoji and pictures: yes.
/// - Elsewhere: no.
bool MayBreakBetween(char32_t before, char32_t after);

/// Finds the code points that belong to the previous character: accents, skin tones, the parts of a joined emoji, and
/// the second letter of a flag. Call `Continues` for each code point of the text in order.
class Joiner {
public:
    bool Continues(char32_t code);

private:
    char32_t previous_ = 0;
    bool flagIsOpen_ = false;
};

/// Returns the nearest character boundary after or before `index`, or the end or start of the text.
size_t NextBoundary(std::u16string_view text, size_t index);
size_t PreviousBoundary(std::u16string_view text, size_t index);

}  // namespace Characters
