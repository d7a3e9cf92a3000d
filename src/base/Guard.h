#pragma once

#include <string>

/// Returns the message of the current exception. Only for catch blocks.
std::string CurrentExceptionMessage();
/// Logs the current exception at level Exception, with the stack of its `throw`. Only for catch blocks.
void LogCurrentException();

/// Runs `action`. If it throws, logs the exception and returns false.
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
