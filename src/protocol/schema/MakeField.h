/*
 * Derives a `FieldInfo` from a member's C++ type. `Holder` unwraps an `Opt` or a vector and
 * supplies its container functions, `KindOf` and `WireTypeOf` choose the encoding, and `MakeField`
 * joins the results with the number, name and offset. `MakeRecordType` then wraps a record's
 * finished entries, while `EntryTable` describes map entries.
 */
#pragma once

#include <cstddef>
#include <string>
#include <type_traits>
#include <vector>

#include "protocol/schema/Map.h"
#include "protocol/schema/Opt.h"
#include "protocol/schema/TypeInfo.h"
#include "protocol/streams/WireFormat.h"

// Builds the entries of the field tables from the fields' C++ types. Only Tables.cpp includes this.
namespace ProtoBuf {

/// Properties of a field that its C++ type does not show.
struct FieldMarks {
    // Changes the kind of `int32_t` and `int64_t` values only; `KindOf` ignores it for other
    // types.
    bool zigZag = false;
    bool secret = false;
    // Replaces the shape that `Holder` gives, but keeps its container.
    bool oneOf = false;
};

/// The `TypeInfo` of a type. Null for numbers, bools and strings.
template <class T>
constexpr const TypeInfo* kTypeOf = nullptr;
template <Record T>
constexpr const TypeInfo* kTypeOf<T> = &T::kType;

// A type that matches no test and is not an enumeration counts as a record, so a new scalar type
// needs its own line here.
template <class T>
constexpr ValueKind KindOf(FieldMarks marks) {
    if (std::is_same_v<T, int32_t>) return marks.zigZag ? ValueKind::SInt32 : ValueKind::Int32;
    if (std::is_same_v<T, int64_t>) return marks.zigZag ? ValueKind::SInt64 : ValueKind::Int64;
    if (std::is_same_v<T, uint32_t>) return ValueKind::UInt32;
    if (std::is_same_v<T, bool>) return ValueKind::Bool;
    if (std::is_same_v<T, float>) return ValueKind::Float;
    if (std::is_same_v<T, double>) return ValueKind::Double;
    if (std::is_same_v<T, std::string>) return ValueKind::String;
    return std::is_enum_v<T> ? ValueKind::Enum : ValueKind::Record;
}

// The shape is tested first: a packed list of integers is one length-delimited block, although a
// single integer is a varint. A list of floats is not packed, so each element is `Fixed32`.
constexpr WireFormat::WireType WireTypeOf(ValueKind kind, FieldShape shape) {
    using enum WireFormat::WireType;
    if (shape == FieldShape::Packed || kind == ValueKind::String || kind == ValueKind::Record) return LengthDelimited;
    return kind == ValueKind::Float ? Fixed32 : kind == ValueKind::Double ? Fixed64 : Varint;
}

/// Describes how a field of type `T` stores its values: as a single value, an `Opt` or a vector.
template <class T>
struct Holder {
    static_assert(!Record<T>, "an embedded record may be absent: write Opt<Record>");
    using Value = T;
    static constexpr FieldShape kShape = FieldShape::Single;
    static constexpr const Container* kContainer = nullptr;
};

template <class T>
struct Holder<Opt<T>> {
    static Container::Values Values(const void* container) {
        const auto& held = *static_cast<const Opt<T>*>(container);
        return {held ? reinterpret_cast<const std::byte*>(&*held) : nullptr, held ? 1u : 0u};
    }
    // Replaces a value that is already held with a default one; the old content is not merged.
    static void* Add(void* container) { return &static_cast<Opt<T>*>(container)->Emplace(); }
    static void Truncate(void* container, size_t count) {
        // An `Opt` holds at most one value, so any other count leaves nothing to remove.
        if (count == 0) static_cast<Opt<T>*>(container)->Reset();
    }

    using Value = T;
    static constexpr FieldShape kShape = FieldShape::Optional;
    // A type that is not small and plain is held in a `Boxed`, whose only member is a pointer, so
    // `ValuesOf` can read it directly. `Opt<std::string>` takes that path; `Opt<int32_t>` holds a
    // `std::optional` and must go through `Values`.
    static constexpr Container kOperations{sizeof(T), !SmallAndPlain<T>, Values, Add, Truncate};
    static constexpr const Container* kContainer = &kOperations;
};

// Enumerations are not integral types for this trait, so a vector of them is a `List` with a tag
// for each element.
template <class T>
constexpr FieldShape kListShape = std::is_integral_v<T> ? FieldShape::Packed : FieldShape::List;
template <class Key, class Value>
constexpr FieldShape kListShape<MapEntry<Key, Value>> = FieldShape::Map;

template <class T>
struct Holder<std::vector<T>> {
    static Container::Values Values(const void* container) {
        const auto& list = *static_cast<const std::vector<T>*>(container);
        return {reinterpret_cast<const std::byte*>(list.data()), list.size()};
    }
    static void* Add(void* container) { return &static_cast<std::vector<T>*>(container)->emplace_back(); }
    static void Truncate(void* container, size_t count) {
        // Only shrinks: a count above the size changes nothing, whereas `resize` would add
        // elements.
        auto& list = *static_cast<std::vector<T>*>(container);
        while (list.size() > count) list.pop_back();
    }

    using Value = T;
    static constexpr FieldShape kShape = kListShape<T>;
    static constexpr Container kOperations{sizeof(T), false, Values, Add, Truncate};
    static constexpr const Container* kContainer = &kOperations;
};

// For example, number 3 with type `Opt<std::string>` gives kind `String`, shape `Optional` and
// wire type 2, so the tag is 3 * 8 + 2 = 26.
template <class T>
constexpr FieldInfo MakeField(int32_t number, const char* name, uint16_t offset, FieldMarks marks = {}) {
    using Value = typename Holder<T>::Value;
    const ValueKind kind = KindOf<Value>(marks);
    const FieldShape shape = marks.oneOf ? FieldShape::OneOf : Holder<T>::kShape;
    return {.tag = WireFormat::MakeTag(number, WireTypeOf(kind, shape)),
            .offset = offset,
            .kind = kind,
            .shape = shape,
            .container = Holder<T>::kContainer,
            .type = kTypeOf<Value>,
            .name = name,
            .secret = marks.secret};
}

/// A map entry is encoded as a record with two fields.
template <class Entry>
struct EntryTable {
    // `Holder` applies here too, so a map whose values are records must wrap them in `Opt`.
    static constexpr FieldInfo kFields[] = {MakeField<decltype(Entry::key)>(1, "key", offsetof(Entry, key)),
                                            MakeField<decltype(Entry::value)>(2, "value", offsetof(Entry, value))};
    // Has no `create` or `destroy`, because entries live inside their vector.
    static constexpr TypeInfo kType{.fields = kFields};
};
template <class Key, class Value>
constexpr const TypeInfo* kTypeOf<MapEntry<Key, Value>> = &EntryTable<MapEntry<Key, Value>>::kType;

template <Record T>
constexpr TypeInfo MakeRecordType(std::string_view fullName, std::string_view name, std::span<const FieldInfo> fields) {
    // `offsetof` is only guaranteed to work for standard-layout types.
    static_assert(std::is_standard_layout_v<T>, "fields are found by their offsets");
    return {.fullName = fullName,
            .name = name,
            .fields = fields,
            .create = []() -> void* { return new T(); },
            .destroy = [](void* record) { delete static_cast<T*>(record); }};
}

}  // namespace ProtoBuf
