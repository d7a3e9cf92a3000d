#pragma once

#include <memory>

template <auto Release>
struct ReleaseWith {
    void operator()(auto* object) const { Release(object); }
};

/// Owns an object of a C library and frees it with `Release`.
template <class T, auto Release>
using Owned = std::unique_ptr<T, ReleaseWith<Release>>;
