#include "base/Format.h"

#include <algorithm>
#include <charconv>
#include <cmath>

#include "base/Strings.h"
#include "base/Utf.h"

namespace {

constexpr int kMostDigits = 99;
constexpr int kWidestField = 1000;

template <class Number, class... Style>
std::string Spell(Number number, Style... style) {
    char buffer[400];
    return {buffer, std::to_chars(buffer, std::end(buffer), number, style...).ptr};
}

/// A number as its shortest decimal digits, which are rounded as people round them: 2.5 to 3, and 1.005 to 1.01.
struct Decimal {
    bool negative = false;
    std::string whole;
    std::string fraction;

    explicit Decimal(std::string_view text) : negative(text.starts_with('-')) {
        const auto pieces = Strings::Split(text.substr(negative ? 1 : 0), '.');
        whole = pieces.front();
        if (pieces.size() > 1) fraction = pieces.back();
    }

    void TimesHundred() {
        fraction.resize(std::max<size_t>(fraction.size(), 2), '0');
        whole += fraction.substr(0, 2);
        fraction.erase(0, 2);
    }

    void Round(size_t decimals) {
        bool carry = fraction.size() > decimals && fraction[decimals] >= '5';
        fraction.resize(decimals, '0');
        std::string digits = "0" + whole + fraction;
        for (auto digit = digits.rbegin(); carry; ++digit) {
            carry = *digit == '9';
            *digit = carry ? '0' : static_cast<char>(*digit + 1);
        }
        if (digits.find_first_not_of('0') == digits.npos) negative = false;
        whole = digits.substr(0, digits.size() - decimals);
        fraction = digits.substr(whole.size());
    }
};

struct NumberStyle {
    size_t leastWholeDigits = 1;
    size_t leastDecimals = 0;
    size_t mostDecimals = 0;
    bool grouped = false;
};

std::string Styled(Decimal number, const NumberStyle& style) {
    number.Round(style.mostDecimals);
    std::string& text = number.whole;
    text.erase(0, text.find_first_not_of('0'));
    if (text.size() < style.leastWholeDigits) text.insert(0, style.leastWholeDigits - text.size(), '0');
    for (size_t end = text.size(); style.grouped && end > 3;) text.insert(end -= 3, ",");
    while (number.fraction.size() > style.leastDecimals && number.fraction.back() == '0') number.fraction.pop_back();
    if (!number.fraction.empty()) text += "." + number.fraction;
    return number.negative ? "-" + text : text;
}

/// A picture: "0" is a digit that always shows, "#" one that shows when needed; what stands around them is kept.
std::string ByPicture(Decimal number, std::string_view picture) {
    const size_t first = picture.find_first_of("0#.");
    if (first == picture.npos) return std::string(picture);
    const size_t end = std::min(picture.size(), picture.find_first_not_of("0#.,", first));
    const auto sides = Strings::Split(picture.substr(first, end - first), '.');
    const std::string_view decimals = sides.size() > 1 ? sides[1] : "";
    const NumberStyle style{.leastWholeDigits = static_cast<size_t>(std::ranges::count(sides[0], '0')),
                            .leastDecimals = decimals.rfind('0') + 1,
                            .mostDecimals = decimals.size(),
                            .grouped = Strings::Contains(sides[0], ",")};
    if (Strings::Contains(picture, "%")) number.TimesHundred();
    return std::string(picture.substr(0, first)) + Styled(number, style) + std::string(picture.substr(end));
}

template <class Number>
std::string AllDigits(Number number) {
    if constexpr (std::is_integral_v<Number>)
        return Spell(number);
    else
        return Spell(number, std::chars_format::fixed);
}

template <class Number>
std::string Shortest(Number number) {
    const double size = std::abs(static_cast<double>(number));
    if constexpr (std::is_floating_point_v<Number>) {
        if (size >= 1e15 || (size > 0 && size < 1e-5)) {
            return Strings::ToUpper(Spell(number, std::chars_format::scientific));
        }
    }
    return AllDigits(number);
}

std::string Hexadecimal(uint64_t number, char kind, size_t leastDigits) {
    std::string digits = Spell(number, 16);
    if (digits.size() < leastDigits) digits.insert(0, leastDigits - digits.size(), '0');
    return kind == 'X' ? Strings::ToUpper(digits) : digits;
}

bool IsStandardFormat(std::string_view format) {
    const bool beginsWithLetter = (format[0] | 0x20) >= 'a' && (format[0] | 0x20) <= 'z';
    return beginsWithLetter && format.find_first_not_of("0123456789", 1) == format.npos;
}

template <class Number>
std::string ByStandardFormat(Number number, std::string_view format) {
    const char kind = Strings::ToUpper(format)[0];
    const auto stated = Strings::ParseNumber<size_t>(format.substr(1));
    if (format.size() > 1 && (!stated || *stated > kMostDigits))
        throw FormatError("Too many digits in a number format");
    const size_t decimals = stated.value_or(2);
    Decimal decimal(AllDigits(number));

    if (kind == 'G' || kind == 'R') return Shortest(number);
    if (kind == 'F' || kind == 'N') return Styled(decimal, {1, decimals, decimals, kind == 'N'});
    if (kind == 'P') {
        decimal.TimesHundred();
        return Styled(decimal, {1, decimals, decimals, true}) + " %";
    }
    if constexpr (std::is_integral_v<Number>) {
        if (kind == 'D') return Styled(decimal, {.leastWholeDigits = std::max<size_t>(stated.value_or(1), 1)});
        if (kind == 'X') return Hexadecimal(number, format[0], stated.value_or(1));
    }
    throw FormatError("Unknown number format \"" + std::string(format) + "\"");
}

std::string TextOf(const std::string& text, std::string_view) { return text; }

template <class Number>
std::string TextOf(Number number, std::string_view format) {
    if (std::isnan(number)) return "NaN";
    if (std::isinf(number)) return number > 0 ? "Infinity" : "-Infinity";
    if (format.empty()) return Shortest(number);
    return IsStandardFormat(format) ? ByStandardFormat(number, format) : ByPicture(Decimal(AllDigits(number)), format);
}

/// `placeholder` is what stands between the braces.
std::string Filled(std::string_view placeholder, std::span<const FormatArgument> arguments) {
    const size_t colon = placeholder.find(':');
    const auto numbers = Strings::Split(placeholder.substr(0, colon), ',');
    const auto index = Strings::ParseNumber<size_t>(numbers[0]);
    const auto width = numbers.size() == 2 ? Strings::ParseNumber<int>(numbers[1]) : 0;
    if (!index || *index >= arguments.size() || numbers.size() > 2 || !width || *width > kWidestField ||
        *width < -kWidestField) {
        throw FormatError("Cannot fill the placeholder {" + std::string(placeholder) + "}");
    }
    std::string text = arguments[*index].Text(colon == placeholder.npos ? "" : placeholder.substr(colon + 1));
    const size_t wanted = std::abs(*width);
    if (wanted > 0) text.insert(*width > 0 ? 0 : text.size(), wanted - std::min(wanted, Utf::Length(text)), ' ');
    return text;
}

}  // namespace

std::string FormatArgument::Text(std::string_view format) const {
    return std::visit([format](const auto& value) { return TextOf(value, format); }, value_);
}

std::string FormatList(std::string_view pattern, std::span<const FormatArgument> arguments) {
    std::string text;
    for (size_t brace; (brace = pattern.find_first_of("{}")) != pattern.npos;) {
        text += pattern.substr(0, brace);
        pattern.remove_prefix(brace);
        if (pattern.starts_with("{{") || pattern.starts_with("}}")) {
            text += pattern[0];
            pattern.remove_prefix(2);
            continue;
        }
        const size_t end = pattern.find('}');
        if (end == 0 || end == pattern.npos) throw FormatError("Unbalanced brace in a format pattern");
        text += Filled(pattern.substr(1, end - 1), arguments);
        pattern.remove_prefix(end + 1);
    }
    return text.append(pattern);
}
