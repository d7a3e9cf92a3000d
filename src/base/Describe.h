#pragma once

#include <bit>
#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "base/Enum.h"
#include "base/Json.h"

// A class lists its stored fields once. Templates, settings assets, copies and JSON all use this list:
//
//     static void Describe(Fields& fields) {
//         Graphic::Describe(fields);  // `Graphic` must be the first base class.
//         fields.Field("sprite", &Image::sprite_);
//         fields.Operation("Flash", &Image::Flash);
//     }

class Relinker;

/// Receives the problems that are found while stored data is read. The subclass `ReferenceReader` also resolves
/// references.
class FieldReader {
public:
    virtual ~FieldReader() = default;
    virtual void AddProblem(const Json& place, const std::string& problem) = 0;
};

/// Defines how a type of value is stored. Each specialisation has these functions:
///     static void Read(T&, const Json&, FieldReader&);  throws std::runtime_error if the value does not fit
///     static Json Write(const T&);
///     static void Relink(T&, Relinker&);                only if the value can hold references
template <class T>
struct FieldCodec;

template <class T>
concept Relinkable = requires(T& value, Relinker& relinker) {
    FieldCodec<T>::Relink(value, relinker);
};

/// The functions for a value whose type is not known at compile time.
struct FieldType {
    void (*read)(void* value, const Json& json, FieldReader& reader);
    Json (*write)(const void* value);
    void (*assign)(void* value, const void* source);
    void (*relink)(void* value, Relinker& relinker);
};

template <class T>
inline constexpr FieldType kFieldType = {
    [](void* value, const Json& json, FieldReader& reader) {
        FieldCodec<T>::Read(*static_cast<T*>(value), json, reader);
    },
    [](const void* value) -> Json { return FieldCodec<T>::Write(*static_cast<const T*>(value)); },
    [](void* value, const void* source) { *static_cast<T*>(value) = *static_cast<const T*>(source); },
    []([[maybe_unused]] void* value, [[maybe_unused]] Relinker& relinker) {
        if constexpr (Relinkable<T>) FieldCodec<T>::Relink(*static_cast<T*>(value), relinker);
    }};

struct StoredField {
    std::string_view name;
    std::ptrdiff_t offset;
    const FieldType* type;

    void* In(void* record) const { return static_cast<char*>(record) + offset; }
    const void* In(const void* record) const { return static_cast<const char*>(record) + offset; }
};

/// The stored fields of a class, and the operations that content may call on its objects.
class Fields {
public:
    template <class Record, class Value>
    void Field(std::string_view name, Value Record::*member) {
        fields_.push_back({name, std::bit_cast<std::ptrdiff_t>(member), &kFieldType<Value>});
    }

    template <class Record>
    void Operation(std::string_view name, void (Record::*method)()) {
        Add(name, [method](void* record, const Json&, FieldReader&) { (static_cast<Record*>(record)->*method)(); });
    }

    template <class Record, class Argument>
    void Operation(std::string_view name, void (Record::*method)(Argument)) {
        Add(name, [method](void* record, const Json& json, FieldReader& reader) {
            std::remove_cvref_t<Argument> argument{};
            FieldCodec<decltype(argument)>::Read(argument, json, reader);
            (static_cast<Record*>(record)->*method)(std::move(argument));
        });
    }

    const std::vector<StoredField>& All() const { return fields_; }
    const StoredField* Find(std::string_view name) const;
    bool HasOperation(std::string_view name) const;

    /// Sets the fields that `json` names. Reports unknown fields and unsuitable values, and reads the other fields.
    /// Throws `JsonTypeError` if `json` is not an object.
    void Read(void* record, const Json& json, FieldReader& reader) const;
    Json Write(const void* record) const;
    void Assign(void* record, const void* source) const;
    void Relink(void* record, Relinker& relinker) const;
    /// Returns false if the operation does not exist.
    bool Call(void* record, std::string_view operation, const Json& argument, FieldReader& reader) const;

private:
    using Caller = std::function<void(void* record, const Json& argument, FieldReader& reader)>;
    void Add(std::string_view name, Caller caller);

    std::vector<StoredField> fields_;
    std::vector<std::pair<std::string_view, Caller>> operations_;
};

template <class T>
concept Described = requires(Fields& fields) {
    T::Describe(fields);
};

template <class T>
const Fields& FieldsOf() {
    static const Fields& table = *[] {
        auto* fields = new Fields();
        if constexpr (Described<T>) T::Describe(*fields);
        return fields;
    }();
    return table;
}

#include "base/FieldCodecs.h"
