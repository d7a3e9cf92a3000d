/*
 * Converts between UTF-8, UTF-16 and single characters, and measures UTF-8 texts in UTF-16 units.
 * `Decode` does the strict checking of UTF-8; `Next` turns its failures into U+FFFD, and the
 * conversions, `Length` and `ByteOffset` loop over `Next`. These loops end because `Next` advances
 * the position by at least one. `Append` replaces values that are no characters, so what it adds
 * is well-formed.
 */
#include "base/Utf.h"

#include <algorithm>
#include <cstdint>
#include <cstring>
#include <optional>

namespace Utf {
namespace {

/// Returns the character at `position` and advances `position` past it. If the bytes are malformed, returns nothing and
/// advances `position` by at least one byte.
std::optional<char32_t> Decode(std::string_view text, size_t& position) {
    const uint8_t lead = text[position++];
    if (lead < 0x80) return lead;
    // 80 to BF are followers without a lead, C0 and C1 could only begin overlong forms of ASCII,
    // and leads above F4 would exceed U+10FFFF.
    if (lead < 0xC2 || lead > 0xF4) return std::nullopt;

    const int followers = lead < 0xE0 ? 1 : lead < 0xF0 ? 2 : 3;
    // Only the first follower can have a narrower range: after E0 and F0 it rules out overlong
    // forms, after ED surrogates, and after F4 values above U+10FFFF.
    uint8_t lowest = lead == 0xE0 ? 0xA0 : lead == 0xF0 ? 0x90 : 0x80;
    uint8_t highest = lead == 0xED ? 0x9F : lead == 0xF4 ? 0x8F : 0xBF;
    char32_t character = lead & (0x3F >> followers);
    for (int follower = 0; follower < followers; ++follower, ++position) {
        // Past the end, 0 is below `lowest`, so a truncated sequence fails like a wrong byte. The
        // failing byte is not consumed, as it may start the next character: E2 41 gives U+FFFD and
        // then "A".
        const uint8_t byte = position < text.size() ? text[position] : 0;
        if (byte < lowest || byte > highest) return std::nullopt;
        // For E2 82 AC, `character` goes from 0x2 to 0x82 to 0x20AC.
        character = character << 6 | (byte & 0x3F);
        lowest = 0x80;
        highest = 0xBF;
    }
    return character;
}

/// Checks eight bytes at a time. This makes `IsValid` fast for most texts, which are ASCII.
bool IsAscii(std::string_view text) {
    uint64_t bits = 0;
    for (uint64_t word; text.size() >= sizeof word; text.remove_prefix(sizeof word)) {
        std::memcpy(&word, text.data(), sizeof word);
        bits |= word;
    }
    for (const uint8_t byte : text) bits |= byte;
    // A high bit set in one byte survives the OR, and the mask tests all eight bytes alike, so the
    // byte order of the machine does not matter.
    return (bits & 0x8080808080808080) == 0;
}

bool IsCharacter(char32_t value) { return value <= 0x10FFFF && !IsHighSurrogate(value) && !IsLowSurrogate(value); }

template <class Target, class Source>
Target Recode(Source text) {
    Target result;
    result.reserve(text.size());
    for (size_t position = 0; position < text.size();) Append(result, Next(text, position));
    return result;
}

}  // namespace

char32_t Next(std::string_view text, size_t& position) { return Decode(text, position).value_or(kReplacement); }

char32_t Next(std::u16string_view text, size_t& position) {
    const char32_t unit = text[position++];
    if (IsHighSurrogate(unit) && position < text.size() && IsLowSurrogate(text[position])) {
        // D83D DE00 gives 0x10000 + 0xF400 + 0x200 = 0x1F600.
        return 0x10000 + ((unit - 0xD800) << 10) + (text[position++] - 0xDC00);
    }
    return IsCharacter(unit) ? unit : kReplacement;
}

void Append(std::string& text, char32_t character) {
    if (!IsCharacter(character)) character = kReplacement;
    constexpr uint8_t kLeads[] = {0x00, 0xC0, 0xE0, 0xF0};
    const int followers = character < 0x80 ? 0 : character < 0x800 ? 1 : character < 0x10000 ? 2 : 3;
    // U+20AC has two followers: the lead is E0 | 2 = E2, and the loop adds 82 and AC.
    text += static_cast<char>(kLeads[followers] | character >> 6 * followers);
    for (int shift = 6 * (followers - 1); shift >= 0; shift -= 6) {
        text += static_cast<char>(0x80 | (character >> shift & 0x3F));
    }
}

void Append(std::u16string& text, char32_t character) {
    if (!IsCharacter(character)) character = kReplacement;
    if (character > 0xFFFF) {
        text += static_cast<char16_t>(0xD800 + ((character - 0x10000) >> 10));
        character = 0xDC00 + (character & 0x3FF);
    }
    text += static_cast<char16_t>(character);
}

std::u16string ToUtf16(std::string_view text) { return Recode<std::u16string>(text); }
std::string ToUtf8(std::u16string_view text) { return Recode<std::string>(text); }
std::string ReplaceMalformed(std::string_view text) { return Recode<std::string>(text); }

bool IsValid(std::string_view text) {
    if (IsAscii(text)) return true;
    for (size_t position = 0; position < text.size();) {
        if (!Decode(text, position)) return false;
    }
    return true;
}

size_t Length(std::string_view text) {
    size_t units = 0;
    for (size_t position = 0; position < text.size();) units += UnitsOf(Next(text, position));
    return units;
}

size_t ByteOffset(std::string_view text, size_t index) {
    size_t offset = 0;
    // `offset` trails `next` by one character, so the break leaves it at the start of the
    // character that contains `index`.
    for (size_t units = 0, next = 0; next < text.size(); offset = next) {
        units += UnitsOf(Next(text, next));
        if (units > index) break;
    }
    return offset;
}

std::string_view Substring(std::string_view text, size_t start, size_t count) {
    const size_t first = ByteOffset(text, start);
    // A text has at most as many UTF-16 units as bytes, so a `count` of `text.size()` or more
    // reaches the end. Handling it apart, and capping `start`, keeps the sum from overflowing when
    // `count` is `npos`.
    const size_t end = count >= text.size() ? text.size() : ByteOffset(text, std::min(start, text.size()) + count);
    return text.substr(first, end - first);
}

}  // namespace Utf
