#pragma once

#include <map>
#include <memory>
#include <optional>
#include <string>

#include "base/Describe.h"

// The JSON of records that are exchanged with other programs, which may know more fields or spell them differently.
// Unlike that of templates it has enumerations as numbers, ignores unknown keys and forgives letter case:
//
//     template <>
//     struct FieldCodec<Kind> : NumberCodec<Kind> {};
//
//     struct Post {
//         using JsonForm = RecordJson;
//         static void Describe(Fields& fields);
//         Kind kind;
//         std::optional<std::string> title;  // null when absent, as is an empty `shared_ptr`
//     };
//
// `ToJson` writes every field. `FromJson` leaves a field without a key as it was made, and fails at an unfit value.

/// Absent is null in JSON, which is not the empty text.
using OptionalText = std::optional<std::string>;
/// Translations of the text field before it, under keys of the caller's choice.
using Translations = std::optional<std::map<std::string, OptionalText>>;

struct RecordJson {
    /// Throws `JsonTypeError` for anything but an object, and for a value that does not fit its field.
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

/// An enumeration as its number, which need not be a member's.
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
