#pragma once

#include <concepts>
#include <cstdint>
#include <stdexcept>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

#include "base/Result.h"

/// A JSON value was used as another type than it has. (Malformed text is a failure of `Json::Parse` instead.)
class JsonTypeError : public std::runtime_error {
public:
    using std::runtime_error::runtime_error;
};

/// A JSON value that keeps the order of its members and the line it was read from.
class Json {
public:
    using Array = std::vector<Json>;
    using Members = std::vector<std::pair<std::string, Json>>;

    Json();
    Json(std::same_as<bool> auto truth) : value_(truth) {}
    template <std::integral Integer>
    requires(!std::same_as<Integer, bool>) Json(Integer number) : value_(static_cast<int64_t>(number)) {}
    /// Keeps the digits that the float shows: 0.1f is written as 0.1.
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

    /// Fails with "line N: why" on malformed or too deeply nested text. Of a repeated member the last one counts.
    static Result<Json> Parse(std::string_view text);
    /// Reads a file that people write: comments are allowed, repeated members are not. Fails as `Parse` does.
    static Result<Json> ParseHandwritten(std::string_view text);
    /// On one line, without blanks.
    std::string ToString() const;

    bool IsNull() const { return std::holds_alternative<std::monostate>(value_); }
    bool IsBool() const { return std::holds_alternative<bool>(value_); }
    /// Written without point or exponent, and within 64 signed bits.
    bool IsInteger() const { return std::holds_alternative<int64_t>(value_); }
    bool IsNumber() const { return IsInteger() || std::holds_alternative<double>(value_); }
    bool IsString() const { return std::holds_alternative<std::string>(value_); }
    bool IsArray() const { return std::holds_alternative<Array>(value_); }
    bool IsObject() const { return std::holds_alternative<Members>(value_); }

    // Each of these throws `JsonTypeError` for a value of another type.
    bool AsBool() const;
    int64_t AsInteger() const;
    double AsNumber() const;
    const std::string& AsString() const;
    const Array& AsArray() const;
    Array& AsArray();
    const Members& AsObject() const;
    Members& AsObject();

    /// Nothing when the member is missing or this is no object.
    const Json* Find(std::string_view name) const;
    Json* Find(std::string_view name);
    /// A null value when the member is missing or this is no object, so that look-ups can be chained.
    const Json& operator[](std::string_view name) const;
    /// Replaces or appends a member; a null value becomes an object first.
    Json& Set(std::string_view name, Json value);
    /// A null value becomes an array first.
    Json& Append(Json element);

    /// From 1; 0 for a value that was not read from text.
    int Line() const { return line_; }
    void SetLine(int line) { line_ = line; }

    bool operator==(const Json& other) const;

private:
    template <class T>
    const T& As(const char* wanted) const;

    std::variant<std::monostate, bool, int64_t, double, std::string, Array, Members> value_;
    int line_ = 0;
};
