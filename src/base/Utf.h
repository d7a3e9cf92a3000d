#pragma once

#include <string>
#include <string_view>

/// Texts are stored as UTF-8 but counted in UTF-16 units. Whatever is malformed reads as U+FFFD.
namespace Utf {

constexpr char32_t kReplacement = 0xFFFD;

constexpr bool IsHighSurrogate(char32_t unit) { return unit >= 0xD800 && unit <= 0xDBFF; }
constexpr bool IsLowSurrogate(char32_t unit) { return unit >= 0xDC00 && unit <= 0xDFFF; }
constexpr size_t UnitsOf(char32_t character) { return character > 0xFFFF ? 2 : 1; }

/// The character at `position`, which must lie inside the text and is moved past it.
char32_t Next(std::string_view text, size_t& position);
char32_t Next(std::u16string_view text, size_t& position);
void Append(std::string& text, char32_t character);
void Append(std::u16string& text, char32_t character);

std::u16string ToUtf16(std::string_view text);
std::string ToUtf8(std::u16string_view text);

bool IsValid(std::string_view text);
/// The text with U+FFFD in place of each malformed sequence.
std::string Mended(std::string_view text);

/// The length in UTF-16 units.
size_t Length(std::string_view text);
/// The byte at which the UTF-16 unit `index` begins, at most the end. Inside a pair: the byte at which the pair begins.
size_t ByteOffset(std::string_view text, size_t index);
/// Up to `count` UTF-16 units from the unit `start`; a pair is never split.
std::string_view Substring(std::string_view text, size_t start, size_t count = std::string_view::npos);

}  // namespace Utf
