#pragma once

#include <utility>

/// Assigns `value` to `variable`. Returns false if they were equal before.
template <class T>
bool SetIfNew(T& variable, std::type_identity_t<T> value) {
    if (variable == value) return false;
    variable = std::move(value);
    return true;
}
