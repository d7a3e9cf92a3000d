#pragma once

#include <span>
#include <string_view>

/// The program from its command line to its exit status: 0 when it was asked to end, 1 when a script failed, and 2
/// when it could not start with what it was given.
class Program {
public:
    /// `arguments` are without the program's name. Whatever must be saved is saved when this returns.
    static int Run(std::span<const std::string_view> arguments);
};
