#pragma once

#include <cstddef>
#include <string_view>

/// What the script rules say about single code points, and where the characters that a reader sees begin and end.
namespace Characters {

/// Stands for a picture within a text.
constexpr char32_t kPicture = 0xFFFC;

/// Never drawn by itself: control codes, joiners, direction marks, variation selectors.
bool IsInvisible(char32_t code);
/// White space other than U+0020 and the line feed.
bool IsWideOrNarrowSpace(char32_t code);
/// Turns the character before it into a colour emoji, or joins emoji.
bool AsksForEmoji(char32_t code);
/// Whether a line may end between two neighbours: after white space and hyphens, and around Chinese and Japanese
/// characters and emoji, but never before closing or after opening punctuation.
bool MayBreakBetween(char32_t before, char32_t after);

/// Tells, code point after code point, which ones continue the character before them: accents, skin tones, the
/// parts of a joined emoji, the second letter of a flag.
class Joiner {
public:
    bool Continues(char32_t code);

private:
    char32_t previous_ = 0;
    bool flagIsOpen_ = false;
};

/// The nearest boundary between two whole characters after or before `index`; the text's end or start if none.
size_t NextBoundary(std::u16string_view text, size_t index);
size_t PreviousBoundary(std::u16string_view text, size_t index);

}  // namespace Characters
