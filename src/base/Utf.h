#pragma once

#include <string>
#include <string_view>

/// The program stores texts as UTF-8. The functions read malformed sequences as U+FFFD.
namespace Utf {

constexpr char32_t kReplacement = 0xFFFD;

constexpr bool IsHighSurrogate(char32_t unit) { return unit >= 0xD800 && unit <= 0xDBFF; }
constexpr bool IsLowSurrogate(char32_t unit) { return unit >= 0xDC00 && unit <= 0xDFFF; }
constexpr size_t UnitsOf(char32_t character) { return character > 0xFFFF ? 2 : 1; }

/// Returns the character at `position` and advances `position` past it. `position` must be inside the text.
char32_t Next(std::string_view text, size_t& position);
char32_t Next(std::u16string_view text, size_t& position);
void Append(std::string& text, char32_t character);
void Append(std::u16string& text, char32_t character);

std::u16string ToUtf16(std::string_view text);
std::string ToUtf8(std::u16string_view text);

bool IsValid(std::string_view text);
std::string ReplaceMalformed(std::string_view text);

/// Returns the length in UTF-16 units.
size_t Length(std::string_view text);
/// Converts an index in UTF-16 units to a byte offset. Returns the text's size if the index is too large, and the start
/// of the character if the index is inside a surrogate pair.
size_t ByteOffset(std::string_view text, size_t index);
/// Returns `count` UTF-16 units from the unit `start`, or fewer at the end of the text. If `start` or the end of the
/// part is inside a surrogate pair, it is moved to the start of the pair.
std::string_view Substring(std::string_view text, size_t start, size_t count = std::string_view::npos);

}  // namespace Utf
