#pragma once

#include <cerrno>
#include <system_error>

namespace Net {

/// Returns the result of a system call. If the result is negative, throws an exception with `activity` and the system's
/// error text.
template <class Integer>
Integer CheckSystemCall(Integer result, const char* activity) {
    if (result < 0) throw std::system_error(errno, std::generic_category(), activity);
    return result;
}

}  // namespace Net
