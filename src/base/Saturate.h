/*
 * Lets the compiler's built-ins detect overflow, then picks the limit by the sign of `right`.
 */
#pragma once

#include <concepts>
#include <limits>
#include <type_traits>

/// Arithmetic that returns the limit of its type instead of overflowing.
namespace Saturate {

template <std::signed_integral T>
constexpr T Add(T left, std::type_identity_t<T> right) {
    T sum = 0;
    if (!__builtin_add_overflow(left, right, &sum)) return sum;
    // A sum overflows only if both signs agree: for int8_t, 100 + 100 gives 127 and -100 + -100
    // gives -128.
    return right > 0 ? std::numeric_limits<T>::max() : std::numeric_limits<T>::min();
}

template <std::signed_integral T>
constexpr T Subtract(T left, std::type_identity_t<T> right) {
    T difference = 0;
    if (!__builtin_sub_overflow(left, right, &difference)) return difference;
    return right < 0 ? std::numeric_limits<T>::max() : std::numeric_limits<T>::min();
}

}  // namespace Saturate
