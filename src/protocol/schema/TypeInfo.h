#pragma once

#include <concepts>
#include <cstddef>
#include <cstdint>
#include <span>
#include <string_view>

#include "base/Enum.h"

namespace ProtoBuf {

struct TypeInfo;

enum class ValueKind : uint8_t { Int32, Int64, UInt32, SInt32, SInt64, Bool, Enum, Float, Double, String, Record };

/// The number of values in a field, and their encoding.
enum class FieldShape : uint8_t {
    Single,    ///< One value, always present.
    Optional,  ///< An `Opt`.
    OneOf,     ///< An `Opt`; a record sets at most one of these.
    List,      ///< A vector; each element has its own tag.
    Packed,    ///< A vector of integers, encoded as one block.
    Map,       ///< A vector of `MapEntry` records.
};

/// Accesses the values in an `Opt` or a vector without knowing their type.
struct Container {
    struct Values {
        const std::byte* first;
        size_t count;
    };

    size_t valueSize;
    /// True if the container is a single pointer, which is null if there is no value. `ValuesOf` then reads the pointer
    /// directly, which is faster than a call of `values`.
    bool isPointer;
    Values (*values)(const void* container);
    /// Appends a default value to a vector, or sets an `Opt` to a default value. Returns the address of the new value.
    void* (*add)(void* container);
    /// Removes all values after the first `count`.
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
    const Container* container;  ///< Null for a single value.
    const TypeInfo* type;        ///< Null for numbers, bools and strings.
    const char* name;
    bool secret;  ///< Hidden in logs.

    void* In(void* record) const { return static_cast<std::byte*>(record) + offset; }
    const void* In(const void* record) const { return static_cast<const std::byte*>(record) + offset; }

    void ForEachValue(const void* record, std::invocable<const void*> auto&& visit) const {
        if (!container) return visit(In(record));
        const auto [first, count] = container->ValuesOf(In(record));
        for (size_t index = 0; index < count; ++index) visit(first + index * container->valueSize);
    }
    size_t CountIn(const void* record) const { return container ? container->ValuesOf(In(record)).count : 1; }
    /// Returns the address for the next decoded value. If the field has a container, first adds a default value to the
    /// container.
    void* AddTo(void* record) const { return container ? container->add(In(record)) : In(record); }
    void ClearIn(void* record) const;
};

/// Describes a record, an enumeration or a map entry of the protocol. Each type has exactly one `TypeInfo`, so the
/// address of the `TypeInfo` identifies the type.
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

std::span<const TypeInfo* const> SchemaTypes();

}  // namespace ProtoBuf
