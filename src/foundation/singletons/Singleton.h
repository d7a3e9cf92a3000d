#pragma once

#include <memory>
#include <vector>

#include "base/Immortal.h"

/// Gives the class T that derives from it one instance, made at first use. Main thread only.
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

    /// The next `Instance` makes a new one. The old one stays alive for those who still refer to it.
    void CleanInstance() { instance_ = nullptr; }

private:
    static inline Immortal<std::vector<std::unique_ptr<T>>> gMade;
    static inline T* instance_ = nullptr;
};
