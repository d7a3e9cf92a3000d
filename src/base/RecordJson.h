#pragma once

#include <map>
#include <memory>
#include <optional>
#include <string>

#include "base/Describe.h"

// JSON for records that are exchanged with other programs. Unlike the JSON of templates, it may contain unknown keys,
// and the letter case of keys does not matter. Enumerations with a `NumberCodec` are stored as numbers:
//
//     template <>
//     struct FieldCodec<Kind> : NumberCodec<Kind> {};
//
//     struct Post {
//         using JsonForm = RecordJson;
//         static void Describe(Fields& fields);
//         Kind kind;
//         std::optional<std::string> title;  // Stored as null if there is no value.
//     };
//
// `ToJson` writes every field. `FromJson` fails if a value does not fit. If the JSON has no key for a field, the field
// keeps its default value.

using OptionalText = std::optional<std::string>;
/// The translations of a text. The program that creates the text chooses the keys.
using Translations = std::optional<std::map<std::string, OptionalText>>;

struct RecordJson {
    /// Throws if `json` is not an object, and at the first value that does not fit its field.
    static void Read(const Fields& fields, void* record, const Json& json, FieldReader& reader);
};

template <class T>
concept ExchangedRecord = Described<T> && std::same_as<typename T::JsonForm, RecordJson>;

template <ExchangedRecord Record>
struct FieldCodec<Record> {
    static void Read(Record& value, const Json& json, FieldReader& reader) {
        RecordJson::Read(FieldsOf<Record>(), &value, json, reader);
    }
    static Json Write(const Record& value) { return FieldsOf<Record>().Write(&value); }
};

template <class T>
requires ExchangedRecord<std::remove_const_t<T>>
struct FieldCodec<std::shared_ptr<T>> {
    using Record = std::remove_const_t<T>;

    static void Read(std::shared_ptr<T>& value, const Json& json, FieldReader& reader) {
        const auto record = json.IsNull() ? nullptr : std::make_shared<Record>();
        if (record) FieldCodec<Record>::Read(*record, json, reader);
        value = record;
    }
    static Json Write(const std::shared_ptr<T>& value) { return value ? FieldCodec<Record>::Write(*value) : Json(); }
};

/// Stores an enumeration as its number. Does not check that the enumeration has a member with this number.
template <class Enum>
struct NumberCodec {
    using Number = std::underlying_type_t<Enum>;

    static void Read(Enum& value, const Json& json, FieldReader& reader) {
        Number number{};
        FieldCodec<Number>::Read(number, json, reader);
        value = static_cast<Enum>(number);
    }
    static Json Write(Enum value) { return static_cast<Number>(value); }
};
