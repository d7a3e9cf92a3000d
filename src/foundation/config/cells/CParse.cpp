/*
 * Turns cell text into numbers, texts and JSON values at two levels of strictness. Single numbers
 * go through `ParseLeniently` or `ParseFraction` and fall back to 0, whereas number lists read
 * straight from a cell go through `ReadStrictly` and throw. Cell text that holds JSON passes
 * through `ToValue`, which turns a syntax error into null, and the callers decide what null means.
 * Functions with a key look the member up and then reuse the conversions for single values.
 */
#include "foundation/config/cells/CParse.h"

#include <cmath>
#include <limits>

#include "base/Format.h"
#include "base/Strings.h"

namespace Cfg::H {
namespace {

template <std::floating_point Fraction>
std::optional<Fraction> ParseFraction(std::string_view text) {
    const size_t wholeEnd = std::min(text.find_first_of(".eE"), text.size());
    // Rejects a comma before the first digit, as in ",5", and a text with a comma but no digit,
    // where the digit search gives `npos`.
    if (text.find(',') < text.find_first_of("0123456789")) return std::nullopt;
    // Only the whole part loses its commas: "1,234.5" becomes "1234.5", but "1.5,0" stays as it
    // is.
    const std::string ungrouped = Strings::ReplaceAll(text.substr(0, wholeEnd), ",", "").append(text.substr(wholeEnd));
    const std::optional<Fraction> number = Strings::ParseNumber<Fraction>(ungrouped);
    return number && std::isfinite(*number) ? number : std::nullopt;
}

template <std::integral Integer, std::floating_point Fraction>
Integer ParseLeniently(std::string_view text) {
    using Bounds = std::numeric_limits<Integer>;
    // Tries the exact parse first, because a detour through `float` would turn 16777217 into
    // 16777216.
    if (const auto exact = Strings::ParseNumber<Integer>(text)) return *exact;
    const std::optional<Fraction> rounded = ParseFraction<Fraction>(text);
    // A number too large for `Fraction` yields nothing above. The wider type still finds it, so
    // "1e39" reaches the clamp and gives the greatest `int` instead of 0.
    const long double number = rounded ? *rounded : ParseFraction<long double>(text).value_or(0);
    // Clamps before the cast, because casting an out-of-range number is undefined.
    if (number >= Bounds::max()) return Bounds::max();
    if (number <= Bounds::min()) return Bounds::min();
    return static_cast<Integer>(number);
}

template <class Number, std::optional<Number> (*parse)(std::string_view)>
Number ReadStrictly(const Json& element) {
    // Goes through text, so the quoted element "5" is accepted in a list of numbers just like 5.
    const std::optional<Number> number = parse(CParse::ReadString(element));
    return number ? *number : throw JsonTypeError(element.ToString() + " is not a number of the list's type");
}

}  // namespace

int CParse::ReadInteger(std::string_view s) { return ParseLeniently<int, float>(s); }
int64_t CParse::ReadLong(std::string_view s) { return ParseLeniently<int64_t, double>(s); }
float CParse::ReadFloat(std::string_view s) { return ParseFraction<float>(s).value_or(0); }
double CParse::ReadDouble(std::string_view s) { return ParseFraction<double>(s).value_or(0); }
bool CParse::ReadBoolean(std::string_view s) { return Strings::EqualIgnoringCase(Strings::Trim(s), "true"); }

Json CParse::ReadMap(std::string_view s) {
    const Json value = ToValue(s);
    return value.IsObject() ? value : Json();
}

std::optional<Json::Array> CParse::ReadArr(std::string_view s) {
    const Json value = ToValue(s);
    return value.IsArray() ? std::optional(value.AsArray()) : std::nullopt;
}

std::vector<int> CParse::ReadArrInt(std::string_view s) {
    return Each(ToValue(s).AsArray(), ReadStrictly<int, Strings::ParseNumber<int>>);
}

std::vector<float> CParse::ReadArrFloat(std::string_view s) {
    return Each(ToValue(s).AsArray(), ReadStrictly<float, ParseFraction<float>>);
}

std::vector<std::string> CParse::ReadArrString(std::string_view s) {
    return Each<std::string>(ToValue(s).AsArray(), ReadString);
}

std::string CParse::ReadString(const Json& o) {
    if (o.IsBool()) return ToText(o.AsBool());
    // Integers are tested before numbers in general, so that they do not pass through `AsNumber`.
    if (o.IsInteger()) return ToText(o.AsInteger());
    if (o.IsNumber()) return ToText(o.AsNumber());
    return o.IsArray() || o.IsObject() ? o.ToString() : o.AsString();
}

std::string CParse::ReadString(const Json& o, std::string_view key) {
    const Json* member = o.Find(key);
    // A member that is present but null goes to `ReadString`, which throws for it.
    return member ? ReadString(*member) : "";
}

int CParse::ReadInteger(const Json& o, std::string_view key) { return ReadInteger(ReadString(o, key)); }
int64_t CParse::ReadLong(const Json& o, std::string_view key) { return ReadLong(ReadString(o, key)); }
float CParse::ReadFloat(const Json& o, std::string_view key) { return Member(o, key) ? ReadFloat(o[key]) : 0; }
double CParse::ReadDouble(const Json& o, std::string_view key) { return Member(o, key) ? ReadDouble(o[key]) : 0; }

std::vector<int> CParse::ReadArrayI(const Json& o, std::string_view key) {
    // Lenient, unlike `ReadArrInt`: an element "x" becomes 0 instead of throwing.
    return Each(Elements(o, key), ReadInteger<Json>);
}

std::vector<float> CParse::ReadArrayF(const Json& o, std::string_view key) {
    return Each(Elements(o, key), ReadFloat<Json>);
}

std::vector<std::string> CParse::ReadArrayS(const Json& o, std::string_view key) {
    return Each<std::string>(Elements(o, key), ReadString);
}

Json CParse::ToValue(std::string_view s) {
    Result<Json> value = Json::Parse(s);
    return value ? std::move(*value) : Json();
}

const Json* CParse::Member(const Json& o, std::string_view key) {
    if (!o.IsObject()) throw JsonTypeError(Format("there is no object to hold \"{0}\"", key));
    return o.Find(key);
}

Json::Array CParse::Elements(const Json& o, std::string_view key) {
    const Json* member = Member(o, key);
    return member ? member->AsArray() : Json::Array();
}

}  // namespace Cfg::H
