/*
 * Text helpers that work on bytes. Letter case concerns only ASCII letters, so the other bytes of
 * UTF-8 text pass unchanged, whatever the locale. `Trim` and `Split` return views into their
 * argument, which must outlive them, while the other conversions build new strings or bytes.
 */
#include "base/Strings.h"

#include <algorithm>

namespace Strings {
namespace {

char Lower(char letter) { return letter >= 'A' && letter <= 'Z' ? static_cast<char>(letter - 'A' + 'a') : letter; }
char Upper(char letter) { return letter >= 'a' && letter <= 'z' ? static_cast<char>(letter - 'a' + 'A') : letter; }

constexpr std::string_view kHexDigits = "0123456789abcdef";

}  // namespace

std::string ToLower(std::string_view text) {
    std::string result(text);
    std::ranges::transform(result, result.begin(), Lower);
    return result;
}

std::string ToUpper(std::string_view text) {
    std::string result(text);
    std::ranges::transform(result, result.begin(), Upper);
    return result;
}

bool EqualIgnoringCase(std::string_view left, std::string_view right) {
    // Also compares the lengths, so a prefix is not equal.
    return std::ranges::equal(left, right, {}, Lower, Lower);
}

std::string_view Trim(std::string_view text) {
    constexpr std::string_view kBlanks = " \t\r\n\f\v";
    const size_t first = text.find_first_not_of(kBlanks);
    // Blank text gives an empty view at the end of `text`, which still points into it.
    if (first == text.npos) return text.substr(text.size());
    return text.substr(first, text.find_last_not_of(kBlanks) + 1 - first);
}

std::vector<std::string_view> Split(std::string_view text, char separator) {
    std::vector<std::string_view> pieces;
    for (size_t end; (end = text.find(separator)) != text.npos; text.remove_prefix(end + 1)) {
        pieces.push_back(text.substr(0, end));
    }
    // The rest is added even if empty, so "a," gives "a" and "", and an empty text gives one empty
    // piece.
    pieces.push_back(text);
    return pieces;
}

std::string Join(std::span<const std::string> pieces, std::string_view separator) {
    std::string text;
    for (const std::string& piece : pieces) {
        // Compares addresses, not contents, so an empty first piece is still followed by a
        // separator.
        if (&piece != pieces.data()) text += separator;
        text += piece;
    }
    return text;
}

std::string ReplaceAll(std::string_view text, std::string_view from, std::string_view to) {
    std::string result;
    // An empty `from` would be found at 0 forever, so it replaces nothing. Inserted text is not
    // searched again: "aa" to "a" turns "aaaa" into "aa".
    for (size_t found; !from.empty() && (found = text.find(from)) != text.npos;) {
        result.append(text.substr(0, found)).append(to);
        text.remove_prefix(found + from.size());
    }
    return result.append(text);
}

std::string ToHex(ByteView bytes) {
    std::string digits;
    digits.reserve(bytes.size() * 2);
    for (const uint8_t byte : bytes) digits.append({kHexDigits[byte >> 4], kHexDigits[byte & 15]});
    return digits;
}

std::optional<Bytes> FromHex(std::string_view digits) {
    if (digits.size() % 2 != 0) return std::nullopt;
    Bytes bytes;
    for (size_t index = 0; index < digits.size(); index += 2) {
        // The position in kHexDigits is the digit's value, so "4F" gives 4 and 15, which combine
        // to 79.
        const size_t high = kHexDigits.find(Lower(digits[index]));
        const size_t low = kHexDigits.find(Lower(digits[index + 1]));
        if (high == kHexDigits.npos || low == kHexDigits.npos) return std::nullopt;
        bytes.push_back(static_cast<uint8_t>(high << 4 | low));
    }
    return bytes;
}

}  // namespace Strings
