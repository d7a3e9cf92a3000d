#pragma once

#include <concepts>
#include <cstdint>
#include <stdexcept>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

#include "base/Result.h"

/// Thrown if a JSON value does not have the type with which it is read.
class JsonTypeError : public std::runtime_error {
public:
    using std::runtime_error::runtime_error;
};

/// A JSON value that keeps the order of its members and the line from which it was parsed.
class Json {
public:
    using Array = std::vector<Json>;
    using Members = std::vector<std::pair<std::string, Json>>;

    Json();
    Json(std::same_as<bool> auto truth) : value_(truth) {}
    template <std::integral Integer>
    requires(!std::same_as<Integer, bool>) Json(Integer number) : value_(static_cast<int64_t>(number)) {}
    /// Keeps the float's shortest decimal form: 0.1f is written as 0.1.
    Json(float number);
    Json(double number);
    Json(std::string text);
    Json(std::string_view text);
    Json(const char* text);
    Json(Array elements);
    Json(Members members);
    Json(const Json&);
    Json(Json&&) noexcept;
    Json& operator=(Json other) noexcept;
    ~Json();

    /// Fails with "line N: reason" if the text is malformed or nested too deeply. If a member is repeated, its last
    /// value is used.
    static Result<Json> Parse(std::string_view text);
    /// Like `Parse`, but accepts comments, and fails if a member is repeated. Use it for files that people write.
    static Result<Json> ParseHandwritten(std::string_view text);
    /// Returns a single line without white space between the values.
    std::string ToString() const;

    bool IsNull() const { return std::holds_alternative<std::monostate>(value_); }
    bool IsBool() const { return std::holds_alternative<bool>(value_); }
    /// True for a number without decimal point or exponent that fits int64_t.
    bool IsInteger() const { return std::holds_alternative<int64_t>(value_); }
    bool IsNumber() const { return IsInteger() || std::holds_alternative<double>(value_); }
    bool IsString() const { return std::holds_alternative<std::string>(value_); }
    bool IsArray() const { return std::holds_alternative<Array>(value_); }
    bool IsObject() const { return std::holds_alternative<Members>(value_); }

    // The following functions throw `JsonTypeError` if the value has another type.

    bool AsBool() const;
    int64_t AsInteger() const;
    double AsNumber() const;
    const std::string& AsString() const;
    const Array& AsArray() const;
    Array& AsArray();
    const Members& AsObject() const;
    Members& AsObject();

    /// Returns null if the member is missing or this is not an object.
    const Json* Find(std::string_view name) const;
    Json* Find(std::string_view name);
    /// Returns a null value if the member is missing or this is not an object, so that look-ups can be chained.
    const Json& operator[](std::string_view name) const;
    /// Replaces or appends a member. Turns a null value into an object first.
    Json& Set(std::string_view name, Json value);
    /// Turns a null value into an array first.
    Json& Append(Json element);

    /// The line of the value in the parsed text, starting at 1. 0 if the value was not parsed.
    int Line() const { return line_; }
    void SetLine(int line) { line_ = line; }

    bool operator==(const Json& other) const;

private:
    template <class T>
    const T& As(const char* wanted) const;

    std::variant<std::monostate, bool, int64_t, double, std::string, Array, Members> value_;
    int line_ = 0;
};
