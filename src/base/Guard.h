#pragma once

#include <string>

/// Call this function only in a catch block.
std::string CurrentExceptionMessage();
/// Logs the current exception, with the stack of this thread's latest `throw`. Call this function only in a catch
/// block.
void LogCurrentException();

/// Runs `action`. If `action` throws, logs the exception and returns false.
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
