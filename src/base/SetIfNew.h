#pragma once

#include <utility>

/// Gives `variable` the value, and tells whether it had another before.
template <class T>
bool SetIfNew(T& variable, std::type_identity_t<T> value) {
    if (variable == value) return false;
    variable = std::move(value);
    return true;
}
