#pragma once

#include <cerrno>
#include <system_error>

namespace Net {

/// Passes on the result of a system call, or throws its error with `activity` in front of the system's words.
template <class Integer>
Integer CheckSystemCall(Integer result, const char* activity) {
    if (result < 0) throw std::system_error(errno, std::generic_category(), activity);
    return result;
}

}  // namespace Net
