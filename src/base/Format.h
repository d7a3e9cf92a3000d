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

/// A pattern that does not fit its arguments.
class FormatError : public std::runtime_error {
public:
    using std::runtime_error::runtime_error;
};

/// One value for a placeholder: a text, a number, a truth value ("True", "False"), an enum member (its name, if it is
/// described) or anything with `ToString()`.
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

    /// The value's text in a number format: F2, N0, D3, X8, P1, G, or a picture such as "00" and "#,0.##".
    std::string Text(std::string_view format = {}) const;

private:
    std::variant<std::string, int64_t, uint64_t, float, double> value_;
};

std::string FormatList(std::string_view pattern, std::span<const FormatArgument> arguments);

/// Fills `{0}`, `{1,-8}`, `{2:F1}`; `{{` and `}}` are braces. Never uses the process locale. Throws `FormatError` at an
/// index without argument, a stray brace, or a width or precision beyond reason.
template <class... Arguments>
std::string Format(std::string_view pattern, const Arguments&... arguments) {
    return FormatList(pattern, std::array<FormatArgument, sizeof...(Arguments)>{FormatArgument(arguments)...});
}

/// What `{0}` or `{0:format}` would show.
inline std::string ToText(const FormatArgument& value, std::string_view format = {}) { return value.Text(format); }
