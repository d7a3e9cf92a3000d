#pragma once

#include <memory>

namespace Crypto {

/// Throws the library's latest error, with `activity` in front, unless `result` is positive. Errors name no key.
void CheckOpenSsl(int result, const char* activity);

/// Owns an object of the library through the function that frees it.
template <class T, void (*Free)(T*)>
struct FreeWith {
    void operator()(T* object) const { Free(object); }
};

template <class T, void (*Free)(T*)>
using Owned = std::unique_ptr<T, FreeWith<T, Free>>;

}  // namespace Crypto
