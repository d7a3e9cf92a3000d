#pragma once

#include <string>

/// Inside a catch block: the message of the exception being handled.
std::string CurrentExceptionMessage();
/// Inside a catch block: logs the exception being handled at level Exception, with the stack of its `throw`.
void LogCurrentException();

/// A border where exceptions stop: runs `action`, logs what escapes it, and tells whether it ran to its end.
template <class Action>
bool Guard(Action&& action) {
    try {
        action();
        return true;
    } catch (...) {
        LogCurrentException();
        return false;
    }
}
