#pragma once

#include <concepts>
#include <cstddef>
#include <cstdint>
#include <span>
#include <string_view>

#include "base/Enum.h"

namespace ProtoBuf {

struct TypeInfo;

/// What one value of a field is.
enum class ValueKind : uint8_t { Int32, Int64, UInt32, SInt32, SInt64, Bool, Enum, Float, Double, String, Record };

/// How many values a field holds, and how they travel.
enum class FieldShape : uint8_t {
    Single,    ///< The value itself.
    Optional,  ///< An `Opt`.
    OneOf,     ///< An `Opt` of which the record sets at most one.
    List,      ///< A vector, each element under its own tag.
    Packed,    ///< A vector of integers in one block.
    Map,       ///< A vector of `MapEntry` records.
};

/// Reaches the values inside an `Opt` or a vector without knowing their type.
struct Container {
    struct Values {
        const std::byte* first;
        size_t count;
    };

    size_t valueSize;
    /// The container is just a pointer to its value, or null: most embedded records are, and most are absent.
    bool isPointer;
    Values (*values)(const void* container);
    /// A new default value: appended to a vector, or in place of what an `Opt` held.
    void* (*add)(void* container);
    /// Drops all values after the first `count`.
    void (*truncate)(void* container, size_t count);

    Values ValuesOf(const void* container) const {
        if (!isPointer) return values(container);
        const void* value = *static_cast<const void* const*>(container);
        return {static_cast<const std::byte*>(value), value ? 1u : 0u};
    }
};

struct FieldInfo {
    uint32_t tag;
    uint16_t offset;
    ValueKind kind;
    FieldShape shape;
    const Container* container;  ///< None for a single value.
    const TypeInfo* type;        ///< Of a record, a map's entry or an enumeration.
    const char* name;
    bool secret;  ///< Never shown in a log.

    void* In(void* record) const { return static_cast<std::byte*>(record) + offset; }
    const void* In(const void* record) const { return static_cast<const std::byte*>(record) + offset; }

    /// Calls `visit` with the address of each value that the field has in the record.
    void ForEachValue(const void* record, std::invocable<const void*> auto&& visit) const {
        if (!container) return visit(In(record));
        const auto [first, count] = container->ValuesOf(In(record));
        for (size_t index = 0; index < count; ++index) visit(first + index * container->valueSize);
    }
    size_t CountIn(const void* record) const { return container ? container->ValuesOf(In(record)).count : 1; }
    /// Where the next value that is read belongs.
    void* AddTo(void* record) const { return container ? container->add(In(record)) : In(record); }
    void ClearIn(void* record) const;
};

/// A record or an enumeration of the protocol. There is one of these for each, so its address identifies the type.
struct TypeInfo {
    std::string_view fullName;  ///< "cspb.LoginAck"
    std::string_view name;      ///< "LoginAck"

    std::span<const FieldInfo> fields;
    void* (*create)() = nullptr;
    void (*destroy)(void* record) = nullptr;

    const EnumTable& (*members)() = nullptr;

    bool IsEnum() const { return members != nullptr; }
    void ClearOneOf(void* record) const;
};

template <class T>
concept Record = std::same_as<decltype(T::kType), const TypeInfo>;

/// Every record and enumeration of the schema.
std::span<const TypeInfo* const> SchemaTypes();

}  // namespace ProtoBuf
