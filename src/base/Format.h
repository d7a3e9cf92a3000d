#pragma once

#include <array>
#include <concepts>
#include <cstdint>
#include <span>
#include <stdexcept>
#include <string>
#include <string_view>
#include <variant>

#include "base/Enum.h"

/// Thrown if a pattern is malformed or does not fit its arguments.
class FormatError : public std::runtime_error {
public:
    using std::runtime_error::runtime_error;
};

/// An argument of `Format`: a string, a number, a bool ("True" or "False"), an enum (the member's name if the enum is
/// described, else the number) or an object with `ToString()`.
class FormatArgument {
public:
    FormatArgument(std::string text) : value_(std::move(text)) {}
    FormatArgument(std::string_view text) : value_(std::string(text)) {}
    FormatArgument(const char* text) : value_(std::string(text ? text : "")) {}
    FormatArgument(char letter) : value_(std::string(1, letter)) {}
    FormatArgument(std::same_as<bool> auto truth) : value_(std::string(truth ? "True" : "False")) {}
    FormatArgument(float number) : value_(number) {}
    FormatArgument(double number) : value_(number) {}

    template <std::integral Integer>
    requires(!std::same_as<Integer, bool>) FormatArgument(Integer number)
        : value_(std::conditional_t<std::is_signed_v<Integer>, int64_t, uint64_t>(number)) {}

    template <class Enum>
    requires std::is_enum_v<Enum> FormatArgument(Enum member) : value_(static_cast<int64_t>(member)) {
        if constexpr (DescribedEnum<Enum>) value_ = EnumName(member);
    }

    template <class T>
    requires requires(const T& value) { value.ToString(); }
    FormatArgument(const T& value) : value_(std::string(value.ToString())) {}

    /// Only numbers use `format`: a standard format (F2, N0, D3, X8, P1, G) or a custom one such as "00" or "#,0.##".
    std::string Text(std::string_view format = {}) const;

private:
    std::variant<std::string, int64_t, uint64_t, float, double> value_;
};

std::string FormatList(std::string_view pattern, std::span<const FormatArgument> arguments);

/// Replaces placeholders such as `{0}`, `{1,-8}` and `{2:F1}`; `{{` and `}}` are literal braces. Does not depend on the
/// process locale. Throws `FormatError` if an argument is missing, a brace is unbalanced, or a format, width or
/// precision is invalid.
template <class... Arguments>
std::string Format(std::string_view pattern, const Arguments&... arguments) {
    return FormatList(pattern, std::array<FormatArgument, sizeof...(Arguments)>{FormatArgument(arguments)...});
}

inline std::string ToText(const FormatArgument& value, std::string_view format = {}) { return value.Text(format); }
