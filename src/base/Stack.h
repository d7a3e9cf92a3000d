#pragma once

#include <array>
#include <cstdint>
#include <string>
#include <typeinfo>

/// A call stack. Capturing one is cheap: only `Text` looks up names and lines.
class Stack {
public:
    static Stack Here();
    /// The stack of this thread's latest `throw`.
    static Stack OfLastThrow();

    /// One line per call, innermost first. Leaves out libraries and the functions of the log itself.
    std::string Text() const;

private:
    std::array<void*, 32> addresses_{};
    int count_ = 0;
};

/// The type's name as written in the source, with its namespaces.
std::string FullTypeName(const std::type_info& type);
/// The type's name without its namespaces.
std::string ShortTypeName(const std::type_info& type);
