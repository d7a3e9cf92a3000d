/*
 * Stores a JSON value as a variant, gives typed access to it and writes it as compact text. The As
 * functions share one template that throws a readable error on a wrong type, while Find and the
 * index operator report a missing member without throwing. Set and Append build objects and
 * arrays, starting from null if needed. ToString walks the tree recursively through Write.
 */
#include "base/Json.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "base/Format.h"
#include "base/Strings.h"
#include "base/Utf.h"

namespace {

void WriteString(std::string& out, std::string_view text) {
    // The two strings run in parallel: the character at one index is escaped with the letter at
    // the same index, so a line feed becomes a backslash and "n". Keep their order in step.
    constexpr std::string_view kSpecial = "\"\\\b\f\n\r\t";
    constexpr std::string_view kEscapes = "\"\\bfnrt";
    out += '"';
    for (const char letter : Utf::ReplaceMalformed(text)) {
        if (const size_t special = kSpecial.find(letter); special != kSpecial.npos) {
            // The cast to uint8_t matters where char is signed: bytes of multi-byte characters
            // would otherwise be negative and be escaped as control characters.
            out.append({'\\', kEscapes[special]});
        } else if (static_cast<uint8_t>(letter) < 0x20) {
            // Without the cast to int, the character would be formatted as text and ignore "x4".
            // The value 1 gives "0001" after the "u".
            out += Format("\\u{0:x4}", static_cast<int>(letter));
        } else {
            out += letter;
        }
    }
    out += '"';
}

std::string FractionText(double number) {
    // JSON has no notation for infinity or NaN.
    if (!std::isfinite(number)) return "null";
    const std::string text = ToText(number);
    // Marks the number as a fraction: 1.0 is formatted as "1" and written as "1.0", so it does not
    // read back as an integer.
    return text.find_first_of(".E") == text.npos ? text + ".0" : text;
}

void Write(std::string& out, const Json& value);

void WriteArray(std::string& out, const Json::Array& elements) {
    out += '[';
    for (const Json& element : elements) {
        if (&element != elements.data()) out += ',';
        Write(out, element);
    }
    out += ']';
}

void WriteObject(std::string& out, const Json::Members& members) {
    out += '{';
    for (const auto& member : members) {
        if (&member != members.data()) out += ',';
        WriteString(out, member.first);
        out += ':';
        Write(out, member.second);
    }
    out += '}';
}

void Write(std::string& out, const Json& value) {
    if (value.IsObject()) return WriteObject(out, value.AsObject());
    if (value.IsArray()) return WriteArray(out, value.AsArray());
    if (value.IsString()) return WriteString(out, value.AsString());
    // IsInteger must be tested before IsNumber, which is true for integers as well.
    out += value.IsInteger()  ? std::to_string(value.AsInteger())
           : value.IsNumber() ? FractionText(value.AsNumber())
           : value.IsBool()   ? (value.AsBool() ? "true" : "false")
                              : "null";
}

}  // namespace

Json::Json() = default;
// Widening 0.1f directly would give about 0.100000001, so the shortest text is parsed as a double
// instead. If that fails, the widened number is used.
Json::Json(float number) : Json(Strings::ParseNumber<double>(ToText(number)).value_or(number)) {}
Json::Json(double number) : value_(number) {}
Json::Json(std::string text) : value_(std::move(text)) {}
Json::Json(std::string_view text) : value_(std::string(text)) {}
Json::Json(const char* text) : value_(std::string(text)) {}
Json::Json(Array elements) : value_(std::move(elements)) {}
Json::Json(Members members) : value_(std::move(members)) {}
Json::Json(const Json&) = default;
Json::Json(Json&&) noexcept = default;
Json::~Json() = default;

// The parameter owns its content before the old value is destroyed, so a value can be replaced by
// one of its own members.
Json& Json::operator=(Json other) noexcept {
    value_ = std::move(other.value_);
    line_ = other.line_;
    return *this;
}

std::string Json::ToString() const {
    std::string text;
    Write(text, *this);
    return text;
}

template <class T>
const T& Json::As(const char* wanted) const {
    if (const T* value = std::get_if<T>(&value_)) return *value;
    // Indexed by the variant's index, so the entries must follow the order of the alternatives of
    // value_.
    constexpr const char* kKinds[] = {"null",     "a boolean", "a whole number", "a fraction",
                                      "a string", "an array",  "an object"};
    throw JsonTypeError(Format("expected {0}, found {1}", wanted, kKinds[value_.index()]));
}

bool Json::AsBool() const { return As<bool>("a boolean"); }
int64_t Json::AsInteger() const { return As<int64_t>("a whole number"); }
double Json::AsNumber() const { return IsInteger() ? static_cast<double>(AsInteger()) : As<double>("a number"); }
const std::string& Json::AsString() const { return As<std::string>("a string"); }
const Json::Array& Json::AsArray() const { return As<Array>("an array"); }
// The cast is allowed because this overload runs only on a non-const object.
Json::Array& Json::AsArray() { return const_cast<Array&>(std::as_const(*this).AsArray()); }
const Json::Members& Json::AsObject() const { return As<Members>("an object"); }
Json::Members& Json::AsObject() { return const_cast<Members&>(std::as_const(*this).AsObject()); }

const Json* Json::Find(std::string_view name) const {
    if (!IsObject()) return nullptr;
    const auto member = std::ranges::find(AsObject(), name, &Members::value_type::first);
    return member == AsObject().end() ? nullptr : &member->second;
}

Json* Json::Find(std::string_view name) { return const_cast<Json*>(std::as_const(*this).Find(name)); }

const Json& Json::operator[](std::string_view name) const {
    // Shared by all failed look-ups and never destroyed, so the returned reference stays valid
    // even during program exit.
    static const Json& missing = *new Json();
    const Json* member = Find(name);
    return member ? *member : missing;
}

Json& Json::Set(std::string_view name, Json value) {
    if (IsNull()) value_ = Members();
    // A replaced member keeps its position. On a value that is neither null nor an object, Find
    // returns null and AsObject then throws.
    if (Json* member = Find(name)) return *member = std::move(value);
    return AsObject().emplace_back(name, std::move(value)).second;
}

Json& Json::Append(Json element) {
    if (IsNull()) value_ = Array();
    // Later appends may reallocate the array and invalidate the returned reference.
    return AsArray().emplace_back(std::move(element));
}

// Ignores line numbers, but the order of members counts, and the integer 1 differs from the
// fraction 1.0.
bool Json::operator==(const Json& other) const { return value_ == other.value_; }
