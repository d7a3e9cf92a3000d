#pragma once

#include "base/Format.h"
#include "base/Immortal.h"

namespace THelper {

/// A singleton base: `T::I()` creates the instance at its first call. The instance is never destroyed.
template <class T>
class Ins {
public:
    Ins(const Ins&) = delete;
    Ins& operator=(const Ins&) = delete;

    static T& I() {
        static Immortal<T> instance;
        return *instance;
    }

    std::string ObjectToString(const FormatArgument& obj) const { return obj.Text(); }

    /// Replaces each argument in `para` by its text if `debugEnable_` is true. Logs nothing.
    void Debug(std::string_view /*msg*/, std::span<FormatArgument> para = {}) const {
        if (!debugEnable_) return;
        for (FormatArgument& argument : para) argument = ObjectToString(argument);
    }

protected:
    Ins() = default;

    bool debugEnable_ = true;
};

}  // namespace THelper
