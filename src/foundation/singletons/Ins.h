#pragma once

#include "base/Format.h"
#include "base/Immortal.h"

namespace THelper {

/// Gives the class T that derives from it one instance, made at the first `I()` and kept until the process ends.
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

    /// A hook for debugging that writes nothing: it only turns each of `para` into its text.
    void Debug(std::string_view /*msg*/, std::span<FormatArgument> para = {}) const {
        if (!debugEnable_) return;
        for (FormatArgument& argument : para) argument = ObjectToString(argument);
    }

protected:
    Ins() = default;

    bool debugEnable_ = true;
};

}  // namespace THelper
