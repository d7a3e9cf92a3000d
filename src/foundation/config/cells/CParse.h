#pragma once

#include <optional>

#include "base/OrderedMap.h"
#include "foundation/config/cells/ICC.h"

namespace Cfg::H {

/// Converts the text of a cell, or a JSON value inside a cell, into a typed value. A "map" is a JSON object. Throws
/// `JsonTypeError` if a conversion is impossible, unless stated otherwise.
class CParse {
public:
    // The following four functions return 0 if the text is not a number. Digits may be grouped by ",".

    /// Drops the fraction and clamps the number to the range of `int`. Parses a text with a fraction or a "," as a
    /// `float`, which rounds large numbers.
    static int ReadInteger(std::string_view s);
    /// Drops the fraction and clamps the number to the range of `int64_t`. Parses a text with a fraction or a "," as a
    /// `double`, which rounds large numbers.
    static int64_t ReadLong(std::string_view s);
    /// Returns 0 if the number is outside the range of `float`.
    static float ReadFloat(std::string_view s);
    /// Returns 0 if the number is outside the range of `double`.
    static double ReadDouble(std::string_view s);
    /// True if the text is "true". Ignores case and surrounding white space.
    static bool ReadBoolean(std::string_view s);

    /// Returns null if the text is not a JSON object.
    static Json ReadMap(std::string_view s);
    /// Returns nothing if the text is not a JSON array.
    static std::optional<Json::Array> ReadArr(std::string_view s);

    static std::vector<int> ReadArrInt(std::string_view s);
    static std::vector<float> ReadArrFloat(std::string_view s);
    static std::vector<std::string> ReadArrString(std::string_view s);

    template <ICC T>
    static T ReadMap(std::string_view s) {
        return Record<T>(ToValue(s));
    }
    template <ICC T>
    static std::vector<T> ReadArr(std::string_view s) {
        return Each(ToValue(s).AsArray(), Record<T>);
    }

    // The following functions convert the value to a text first. They throw for null.

    static std::string ReadString(const Json& o);
    static int ReadInteger(const std::same_as<Json> auto& o) { return ReadInteger(ReadString(o)); }
    static int64_t ReadLong(const std::same_as<Json> auto& o) { return ReadLong(ReadString(o)); }
    static float ReadFloat(const std::same_as<Json> auto& o) { return ReadFloat(ReadString(o)); }
    static double ReadDouble(const std::same_as<Json> auto& o) { return ReadDouble(ReadString(o)); }

    // The following three functions return 0 or an empty text if `o` is null or has no member `key`.

    static std::string ReadString(const Json& o, std::string_view key);
    static int ReadInteger(const Json& o, std::string_view key);
    static int64_t ReadLong(const Json& o, std::string_view key);

    // The following functions return 0 or an empty value if `o` has no member `key`. They throw if `o` is null.

    static float ReadFloat(const Json& o, std::string_view key);
    static double ReadDouble(const Json& o, std::string_view key);
    static std::vector<int> ReadArrayI(const Json& o, std::string_view key);
    static std::vector<float> ReadArrayF(const Json& o, std::string_view key);
    static std::vector<std::string> ReadArrayS(const Json& o, std::string_view key);

    template <ICC T>
    static std::vector<T> ReadArray(const Json& o, std::string_view key) {
        return Each(Elements(o, key), Record<T>);
    }
    template <ICC T>
    static std::optional<T> ReadObject(const Json& o, std::string_view key) {
        const Json* member = Member(o, key);
        return member ? std::optional(Record<T>(*member)) : std::nullopt;
    }
    template <ICC T>
    static OrderedMap<std::string, T> ReadDictionary(const Json& o) {
        OrderedMap<std::string, T> records;
        for (const auto& [name, member] : o.AsObject()) records.Add(name, Record<T>(member));
        return records;
    }

private:
    static Json ToValue(std::string_view s);
    static const Json* Member(const Json& o, std::string_view key);
    static Json::Array Elements(const Json& o, std::string_view key);

    template <ICC T>
    static T Record(const Json& value) {
        T record;
        record.Initialize(value.IsObject() ? value : Json());
        return record;
    }

    template <class T>
    static std::vector<T> Each(const Json::Array& elements, T (*read)(const Json&)) {
        std::vector<T> values;
        for (const Json& element : elements) values.push_back(read(element));
        return values;
    }
};

}  // namespace Cfg::H
