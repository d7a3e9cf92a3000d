#pragma once

#include <array>
#include <cstdint>
#include <string>
#include <typeinfo>

/// The calls that led to one place. Taking it is cheap; names and lines are looked up only for `Text`.
class Stack {
public:
    static Stack Here();
    /// Where this thread threw its latest exception.
    static Stack OfLastThrow();

    /// One line a call, innermost first; only the calls of our own code.
    std::string Text() const;

private:
    std::array<void*, 32> addresses_{};
    int count_ = 0;
};

/// A type's name as the source spells it, with its namespaces.
std::string FullTypeName(const std::type_info& type);
/// A type's name without its namespaces.
std::string ShortTypeName(const std::type_info& type);
