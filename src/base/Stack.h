#pragma once

#include <array>
#include <cstdint>
#include <string>
#include <typeinfo>

/// A call stack. Capturing a stack is cheap, because only `Text` looks up names and lines.
class Stack {
public:
    static Stack Here();
    /// The stack of this thread's latest `throw`. Rethrows are ignored.
    static Stack OfLastThrow();

    /// One line per call, innermost first. Leaves out libraries and the functions of the log itself.
    std::string Text() const;

private:
    std::array<void*, 32> addresses_{};
    int count_ = 0;
};

/// The demangled name of the type, with its namespaces.
std::string FullTypeName(const std::type_info& type);
/// The name of the type without its namespaces and outer classes.
std::string ShortTypeName(const std::type_info& type);
