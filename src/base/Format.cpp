/*
 * Fills patterns such as "{0,8:F1}" and turns numbers into text. FormatList copies the literal
 * text and hands each placeholder to FormatPlaceholder, which picks the argument, formats it
 * through FormatArgument::Text and pads the result. Apart from the shortest and hexadecimal forms,
 * number formats work on decimal digits held as text: Decimal shifts and rounds them, and
 * FormatDecimal pads, groups and trims them. This avoids the errors that binary arithmetic would
 * add.
 */
#include "base/Format.h"

#include <algorithm>
#include <charconv>
#include <cmath>

#include "base/Strings.h"
#include "base/Utf.h"

namespace {

constexpr int kMaxDigits = 99;
// Bounds the padding, so that a mistyped width throws instead of allocating a huge string.
constexpr int kMaxFieldWidth = 1000;

template <class Number, class... Style>
std::string NumberToChars(Number number, Style... style) {
    // The conversion result is not checked, so the buffer must fit the longest output. A double
    // without exponent needs fewer than 330 characters, even near its smallest values.
    char buffer[400];
    return {buffer, std::to_chars(buffer, std::end(buffer), number, style...).ptr};
}

/// A number as decimal digits.
struct Decimal {
    bool negative = false;
    // Both parts hold digits only, without sign or point: "-12.5" becomes negative, "12" and "5".
    // Text with an exponent would break this, so callers pass the result of WithoutExponent.
    std::string whole;
    std::string fraction;

    explicit Decimal(std::string_view text) : negative(text.starts_with('-')) {
        const auto pieces = Strings::Split(text.substr(negative ? 1 : 0), '.');
        whole = pieces.front();
        if (pieces.size() > 1) fraction = pieces.back();
    }

    void MultiplyBy100() {
        // Moves the point by two digits instead of multiplying. For 0.5 the fraction is padded to
        // "50" and the whole part becomes "050"; FormatDecimal strips the leading zero later.
        fraction.resize(std::max<size_t>(fraction.size(), 2), '0');
        whole += fraction.substr(0, 2);
        fraction.erase(0, 2);
    }

    /// Rounds halves away from zero: 2.5 becomes 3, and 1.005 with two decimals becomes 1.01.
    void Round(size_t decimals) {
        bool carry = fraction.size() > decimals && fraction[decimals] >= '5';
        fraction.resize(decimals, '0');
        // The extra leading zero gives a carry room and ends the loop below. 9.99 with one decimal
        // becomes "099", then "100", which splits into "10" and "0".
        std::string digits = "0" + whole + fraction;
        for (auto digit = digits.rbegin(); carry; ++digit) {
            carry = *digit == '9';
            *digit = carry ? '0' : static_cast<char>(*digit + 1);
        }
        // A number that rounds to zero loses its sign: -0.4 without decimals is "0", not "-0".
        if (digits.find_first_not_of('0') == digits.npos) negative = false;
        whole = digits.substr(0, digits.size() - decimals);
        fraction = digits.substr(whole.size());
    }
};

struct NumberStyle {
    // With 0 here, a number below 1 has no digit before the point: "#.#" shows 0.5 as ".5".
    size_t minWholeDigits = 1;
    size_t minDecimals = 0;
    size_t maxDecimals = 0;
    bool grouped = false;
};

std::string FormatDecimal(Decimal number, const NumberStyle& style) {
    number.Round(style.maxDecimals);
    std::string& text = number.whole;
    // If all digits are zeros, the search returns npos and the whole text is erased. The next line
    // then restores as many zeros as the style wants.
    text.erase(0, text.find_first_not_of('0'));
    if (text.size() < style.minWholeDigits) text.insert(0, style.minWholeDigits - text.size(), '0');
    // Works from the right, so that insertions do not shift the positions still to come: "1234567"
    // becomes "1234,567", then "1,234,567". Padding zeros are grouped too, as they are already in
    // place.
    for (size_t end = text.size(); style.grouped && end > 3;) text.insert(end -= 3, ",");
    while (number.fraction.size() > style.minDecimals && number.fraction.back() == '0') number.fraction.pop_back();
    if (!number.fraction.empty()) text += "." + number.fraction;
    return number.negative ? "-" + text : text;
}

/// Applies a custom format: "0" stands for a digit that is always shown, "#" for a digit that is shown if needed. A ","
/// between these digits separates thousands. A "%" is shown and multiplies the number by 100. Other text is kept.
std::string FormatCustom(Decimal number, std::string_view format) {
    const size_t first = format.find_first_of("0#.");
    if (first == format.npos) return std::string(format);
    // The number takes the place of the first unbroken run of these characters; the text on both
    // sides is kept.
    const size_t end = std::min(format.size(), format.find_first_not_of("0#.,", first));
    const auto sides = Strings::Split(format.substr(first, end - first), '.');
    const std::string_view decimals = sides.size() > 1 ? sides[1] : "";
    // For "#,0.##" this gives one whole digit, zero to two decimals and grouping, so 1234.5
    // becomes "1,234.5". Without a "0" among the decimals, rfind returns npos, and adding 1 wraps
    // it to 0.
    const NumberStyle style{.minWholeDigits = static_cast<size_t>(std::ranges::count(sides[0], '0')),
                            .minDecimals = decimals.rfind('0') + 1,
                            .maxDecimals = decimals.size(),
                            .grouped = Strings::Contains(sides[0], ",")};
    // Scaling has to precede the rounding in FormatDecimal: with "0%", 0.256 becomes 25.6 and then
    // "26%".
    if (Strings::Contains(format, "%")) number.MultiplyBy100();
    return std::string(format.substr(0, first)) + FormatDecimal(number, style) + std::string(format.substr(end));
}

template <class Number>
std::string WithoutExponent(Number number) {
    if constexpr (std::is_integral_v<Number>)
        return NumberToChars(number);
    else
        return NumberToChars(number, std::chars_format::fixed);
}

template <class Number>
std::string Shortest(Number number) {
    const double size = std::abs(static_cast<double>(number));
    if constexpr (std::is_floating_point_v<Number>) {
        // Only floating-point numbers switch to an exponent, as in "1E+15"; integers show all
        // their digits.
        if (size >= 1e15 || (size > 0 && size < 1e-5)) {
            return Strings::ToUpper(NumberToChars(number, std::chars_format::scientific));
        }
    }
    return WithoutExponent(number);
}

std::string Hexadecimal(uint64_t number, char kind, size_t minDigits) {
    std::string digits = NumberToChars(number, 16);
    if (digits.size() < minDigits) digits.insert(0, minDigits - digits.size(), '0');
    return kind == 'X' ? Strings::ToUpper(digits) : digits;
}

bool IsStandardFormat(std::string_view format) {
    // Reads the first character, so the format must not be empty; FormatValue handles that case
    // earlier. Setting bit 0x20 folds upper and lower case.
    const bool beginsWithLetter = (format[0] | 0x20) >= 'a' && (format[0] | 0x20) <= 'z';
    return beginsWithLetter && format.find_first_not_of("0123456789", 1) == format.npos;
}

template <class Number>
std::string FormatStandard(Number number, std::string_view format) {
    const char kind = Strings::ToUpper(format)[0];
    const auto precision = Strings::ParseNumber<size_t>(format.substr(1));
    if (format.size() > 1 && (!precision || *precision > kMaxDigits))
        throw FormatError("Too many digits in a number format");
    // This default is for F, N and P. D and X use the precision as a minimum number of digits
    // instead, with a default of 1.
    const size_t decimals = precision.value_or(2);
    Decimal decimal(WithoutExponent(number));

    if (kind == 'G' || kind == 'R') return Shortest(number);
    // Equal minimum and maximum decimals keep trailing zeros: 1234.5 is "1234.50" with F2 and
    // "1,234.50" with N2.
    if (kind == 'F' || kind == 'N') return FormatDecimal(decimal, {1, decimals, decimals, kind == 'N'});
    if (kind == 'P') {
        decimal.MultiplyBy100();
        return FormatDecimal(decimal, {1, decimals, decimals, true}) + " %";
    }
    if constexpr (std::is_integral_v<Number>) {
        if (kind == 'D') return FormatDecimal(decimal, {.minWholeDigits = std::max<size_t>(precision.value_or(1), 1)});
        // The conversion to uint64_t shows a negative number in two's complement, so -1 has 16
        // digits. The case of the format's letter selects the case of the digits.
        if (kind == 'X') return Hexadecimal(number, format[0], precision.value_or(1));
    }
    throw FormatError("Unknown number format \"" + std::string(format) + "\"");
}

std::string FormatValue(const std::string& text, std::string_view) { return text; }

template <class Number>
std::string FormatValue(Number number, std::string_view format) {
    // These values have no decimal digits, so they must be handled before Decimal splits the text.
    if (std::isnan(number)) return "NaN";
    if (std::isinf(number)) return number > 0 ? "Infinity" : "-Infinity";
    if (format.empty()) return Shortest(number);
    return IsStandardFormat(format) ? FormatStandard(number, format)
                                    : FormatCustom(Decimal(WithoutExponent(number)), format);
}

std::string FormatPlaceholder(std::string_view placeholder, std::span<const FormatArgument> arguments) {
    const size_t colon = placeholder.find(':');
    // The format is cut off at the colon first, so that the comma in "{0:#,0}" is not taken for a
    // width.
    const auto numbers = Strings::Split(placeholder.substr(0, colon), ',');
    const auto index = Strings::ParseNumber<size_t>(numbers[0]);
    const auto width = numbers.size() == 2 ? Strings::ParseNumber<int>(numbers[1]) : 0;
    if (!index || *index >= arguments.size() || numbers.size() > 2 || !width || *width > kMaxFieldWidth ||
        *width < -kMaxFieldWidth) {
        throw FormatError("Cannot fill the placeholder {" + std::string(placeholder) + "}");
    }
    std::string text = arguments[*index].Text(colon == placeholder.npos ? "" : placeholder.substr(colon + 1));
    const size_t wanted = std::abs(*width);
    // A positive width pads on the left, a negative one on the right. The min keeps the unsigned
    // subtraction from wrapping when the text is longer than the field; such text is not cut.
    if (wanted > 0) text.insert(*width > 0 ? 0 : text.size(), wanted - std::min(wanted, Utf::Length(text)), ' ');
    return text;
}

}  // namespace

std::string FormatArgument::Text(std::string_view format) const {
    return std::visit([format](const auto& value) { return FormatValue(value, format); }, value_);
}

std::string FormatList(std::string_view pattern, std::span<const FormatArgument> arguments) {
    std::string text;
    for (size_t brace; (brace = pattern.find_first_of("{}")) != pattern.npos;) {
        text += pattern.substr(0, brace);
        pattern.remove_prefix(brace);
        // Doubled braces must be tested first, or "{{" would be read as the start of a
        // placeholder.
        if (pattern.starts_with("{{") || pattern.starts_with("}}")) {
            text += pattern[0];
            pattern.remove_prefix(2);
            continue;
        }
        const size_t end = pattern.find('}');
        // The end is 0 for a lone "}" and npos for a "{" that is never closed.
        if (end == 0 || end == pattern.npos) throw FormatError("Unbalanced brace in a format pattern");
        text += FormatPlaceholder(pattern.substr(1, end - 1), arguments);
        pattern.remove_prefix(end + 1);
    }
    return text.append(pattern);
}
