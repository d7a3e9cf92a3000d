#pragma once

#include <utility>

/// Assigns `value` to `variable`. Returns false if `variable` already had this value.
template <class T>
bool SetIfNew(T& variable, std::type_identity_t<T> value) {
    if (variable == value) return false;
    variable = std::move(value);
    return true;
}
