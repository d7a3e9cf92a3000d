#pragma once

#include <optional>
#include <string>

class Stack;

/// Looking up the names of a stack takes long, the first time half a second, which no frame may wait for. While one of
/// these exists, the main thread logs its errors with a number, under which another thread then logs the names.
class LateStacks {
public:
    LateStacks();
    LateStacks(const LateStacks&) = delete;
    /// Waits until all names are logged.
    ~LateStacks();

    /// What the error shows in place of the names. Nothing on another thread, which may look them up itself.
    static std::optional<std::string> Defer(const Stack& stack);
};
