/*
 * Converts C++ values to and from Json, with one codec chosen at compile time for each kind of
 * type. Codecs of optionals, vectors and maps call the codec of their element type and pass the
 * same reader or relinker down, so nested types work by recursion. ToJson and FromJson are the
 * entry points for whole values. A value of the wrong kind or range raises JsonTypeError.
 */
#pragma once

#include <cmath>
#include <limits>
#include <map>
#include <utility>

#include "base/Describe.h"

// This full specialization wins over the one for std::integral, which bool also satisfies. The
// numbers 0 and 1 are therefore refused as booleans.
template <>
struct FieldCodec<bool> {
    static void Read(bool& value, const Json& json, FieldReader&) { value = json.AsBool(); }
    static Json Write(bool value) { return value; }
};

template <std::integral Integer>
struct FieldCodec<Integer> {
    static void Read(Integer& value, const Json& json, FieldReader&) {
        // The check must come before the cast, which would silently wrap: 300 read into a uint8_t
        // would become 44. A fraction such as 1.0 already fails in AsInteger.
        if (!std::in_range<Integer>(json.AsInteger())) throw JsonTypeError("the number is out of range");
        value = static_cast<Integer>(json.AsInteger());
    }
    static Json Write(Integer value) { return value; }
};

template <std::floating_point Fraction>
struct FieldCodec<Fraction> {
    static void Read(Fraction& value, const Json& json, FieldReader&) {
        // Converting a double that is too large for a float is undefined behavior, so 1e39 is
        // refused here. Whole numbers are accepted too, because AsNumber widens them.
        if (std::abs(json.AsNumber()) > std::numeric_limits<Fraction>::max()) {
            throw JsonTypeError("the number is out of range");
        }
        value = static_cast<Fraction>(json.AsNumber());
    }
    static Json Write(Fraction value) { return value; }
};

template <>
struct FieldCodec<std::string> {
    static void Read(std::string& value, const Json& json, FieldReader&) { value = json.AsString(); }
    static Json Write(const std::string& value) { return value; }
};

template <>
struct FieldCodec<Json> {
    // The copy keeps the line number of the parsed value.
    static void Read(Json& value, const Json& json, FieldReader&) { value = json; }
    static Json Write(const Json& value) { return value; }
};

template <DescribedEnum Enum>
struct FieldCodec<Enum> {
    static void Read(Enum& value, const Json& json, FieldReader&) {
        // Members are stored by name, so renumbering an enum keeps old data readable, but renaming
        // a member does not.
        const auto member = EnumByName<Enum>(json.AsString());
        value = member ? *member : throw JsonTypeError("there is no member " + json.ToString());
    }
    static Json Write(Enum value) { return EnumName(value); }
};

template <Described Record>
struct FieldCodec<Record> {
    static void Read(Record& value, const Json& json, FieldReader& reader) {
        // The field list works on an untyped pointer, so the address must be that of a Record
        // itself.
        FieldsOf<Record>().Read(&value, json, reader);
    }
    static Json Write(const Record& value) { return FieldsOf<Record>().Write(&value); }
    static void Relink(Record& value, Relinker& relinker) { FieldsOf<Record>().Relink(&value, relinker); }
};

template <class T>
struct FieldCodec<std::optional<T>> {
    static void Read(std::optional<T>& value, const Json& json, FieldReader& reader) {
        // Null means empty. Otherwise emplace creates a fresh T, so nothing from the old value
        // shows through.
        value.reset();
        if (!json.IsNull()) FieldCodec<T>::Read(value.emplace(), json, reader);
    }
    static Json Write(const std::optional<T>& value) { return value ? FieldCodec<T>::Write(*value) : Json(); }
    // Exists only when T is Relinkable; an empty optional has nothing to relink.
    static void Relink(std::optional<T>& value, Relinker& relinker) requires Relinkable<T> {
        if (value) FieldCodec<T>::Relink(*value, relinker);
    }
};

template <class T>
struct FieldCodec<std::vector<T>> {
    static void Read(std::vector<T>& values, const Json& json, FieldReader& reader) {
        // Elements are collected in a separate vector, so values stays unchanged if one of them
        // throws. Each element is moved after it is read, so the address its codec sees is not the
        // final one.
        std::vector<T> read;
        for (const Json& element : json.AsArray()) {
            T value{};
            FieldCodec<T>::Read(value, element, reader);
            read.push_back(std::move(value));
        }
        values = std::move(read);
    }
    static Json Write(const std::vector<T>& values) {
        Json::Array elements;
        for (const T& value : values) elements.push_back(FieldCodec<T>::Write(value));
        return elements;
    }
    static void Relink(std::vector<T>& values, Relinker& relinker) requires Relinkable<T> {
        for (T& value : values) FieldCodec<T>::Relink(value, relinker);
    }
};

template <class T>
struct FieldCodec<std::map<std::string, T>> {
    static void Read(std::map<std::string, T>& values, const Json& json, FieldReader& reader) {
        std::map<std::string, T> read;
        // Indexing creates a default T under the name, and the codec then fills it in place. As
        // with vectors, the target is replaced only after every member was read.
        for (const auto& [name, member] : json.AsObject()) FieldCodec<T>::Read(read[name], member, reader);
        values = std::move(read);
    }
    static Json Write(const std::map<std::string, T>& values) {
        Json::Members members;
        // The map iterates in key order, so the members are written sorted by name, not in the
        // order in which they were read.
        for (const auto& [name, value] : values) members.emplace_back(name, FieldCodec<T>::Write(value));
        return members;
    }
    static void Relink(std::map<std::string, T>& values, Relinker& relinker) requires Relinkable<T> {
        for (auto& [name, value] : values) FieldCodec<T>::Relink(value, relinker);
    }
};

template <class T>
Json ToJson(const T& value) {
    return FieldCodec<T>::Write(value);
}

/// Reads a value that holds no references. Fails if `type.read` throws or reports a problem.
Status ReadStrictly(void* value, const FieldType& type, const Json& json);

template <class T>
Result<T> FromJson(const Json& json) {
    // A failed read may leave this value partly filled; it is then dropped and only the error is
    // returned.
    T value{};
    if (const Status status = ReadStrictly(&value, kFieldType<T>, json); !status) return Failure{status.Error()};
    return value;
}
