#pragma once

#include <charconv>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "base/Bytes.h"

/// String functions that do not depend on the process locale. Only ASCII characters count as letters or white space.
namespace Strings {

std::string ToLower(std::string_view text);
std::string ToUpper(std::string_view text);
bool EqualIgnoringCase(std::string_view left, std::string_view right);
inline bool Contains(std::string_view text, std::string_view part) { return text.find(part) != text.npos; }

std::string_view Trim(std::string_view text);
/// Returns all pieces, including empty ones. They point into `text`.
std::vector<std::string_view> Split(std::string_view text, char separator);
std::string Join(std::span<const std::string> pieces, std::string_view separator);
std::string ReplaceAll(std::string_view text, std::string_view from, std::string_view to);

/// Two lower-case digits per byte.
std::string ToHex(ByteView bytes);
std::optional<Bytes> FromHex(std::string_view digits);

/// Parses the whole text, which may have white space around the number and a "+" before it. Returns nothing if the text
/// is no number or does not fit `Number`.
template <class Number>
std::optional<Number> ParseNumber(std::string_view text) {
    text = Trim(text);
    if (text.starts_with('+') && !text.starts_with("+-")) text.remove_prefix(1);
    Number number{};
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    if (error != std::errc() || end != text.data() + text.size()) return std::nullopt;
    return number;
}

}  // namespace Strings
