#pragma once

#include <memory>
#include <vector>

#include "base/Immortal.h"

/// A singleton base: `T::Instance()` creates the instance at its first call. Main thread only.
template <class T>
class Singleton {
public:
    static T& Instance() {
        if (!instance_) {
            auto made = std::make_unique<T>();
            instance_ = gMade->emplace_back(std::move(made)).get();
        }
        return *instance_;
    }

    /// The next call of `Instance` creates a new instance. The old one is not destroyed, because it may still be
    /// referenced.
    void CleanInstance() { instance_ = nullptr; }

private:
    static inline Immortal<std::vector<std::unique_ptr<T>>> gMade;
    static inline T* instance_ = nullptr;
};
