#pragma once

#include <cassert>
#include <string>
#include <type_traits>

#include "protocol/schema/TypeInfo.h"

namespace ProtoBuf {

/// Calls `visit` with a reference to the number, bool or string at the address `value`. `kind` selects the type of the
/// reference; for an enumeration, the type is `int32_t`. Do not call this for records.
template <class Void>
decltype(auto) VisitScalar(ValueKind kind, Void* value, auto&& visit) {
    const auto as = [&]<class T>(std::type_identity<T>) -> decltype(auto) {
        return visit(*static_cast<std::conditional_t<std::is_const_v<Void>, const T, T>*>(value));
    };
    assert(kind != ValueKind::Record);
    switch (kind) {
        case ValueKind::Int64:
        case ValueKind::SInt64: return as(std::type_identity<int64_t>());
        case ValueKind::UInt32: return as(std::type_identity<uint32_t>());
        case ValueKind::Bool: return as(std::type_identity<bool>());
        case ValueKind::Float: return as(std::type_identity<float>());
        case ValueKind::Double: return as(std::type_identity<double>());
        case ValueKind::String: return as(std::type_identity<std::string>());
        default: return as(std::type_identity<int32_t>());
    }
}

}  // namespace ProtoBuf
