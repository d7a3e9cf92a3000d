#pragma once

#include <span>
#include <string_view>

/// The whole program, from the command line to the exit status: 0 after a normal quit, 1 if a script or
/// `--check-frames` failed, 2 if the program could not start or restart.
class Program {
public:
    /// `arguments` must not contain the program's name.
    static int Run(std::span<const std::string_view> arguments);
};
