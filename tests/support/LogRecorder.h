#pragma once

#include <mutex>
#include <string>
#include <vector>

#include "base/Log.h"

/// Stores all messages that any thread logs during its lifetime.
class LogRecorder {
public:
    LogRecorder();
    ~LogRecorder();

    std::vector<LogMessage> Messages() const;
    std::vector<std::string> Texts(LogLevel level) const;
    /// The texts of errors and exceptions.
    std::vector<std::string> Errors() const;
    int Count(std::string_view part) const;
    bool Contains(std::string_view part) const { return Count(part) > 0; }
    void Clear();

private:
    mutable std::mutex mutex_;
    std::vector<LogMessage> messages_;
    int listener_;
};
