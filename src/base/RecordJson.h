#pragma once

#include <map>
#include <memory>
#include <optional>
#include <string>

#include "base/Describe.h"

// JSON for records that are exchanged with other programs, which may add fields or spell their names differently.
// Unlike the JSON of templates, it stores enumerations as numbers, ignores unknown keys and ignores letter case:
//
//     template <>
//     struct FieldCodec<Kind> : NumberCodec<Kind> {};
//
//     struct Post {
//         using JsonForm = RecordJson;
//         static void Describe(Fields& fields);
//         Kind kind;
//         std::optional<std::string> title;  // Written as null if empty, like a `shared_ptr`.
//     };
//
// `ToJson` writes every field. `FromJson` leaves fields without a key unchanged and fails if a value does not fit.

/// A text that may be missing. A missing text is stored as null, not as the empty string.
using OptionalText = std::optional<std::string>;
/// Translations of a text field. The caller chooses the keys.
using Translations = std::optional<std::map<std::string, OptionalText>>;

struct RecordJson {
    /// Throws `JsonTypeError` if `json` is not an object or a value does not fit its field.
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
