#pragma once

#include <atomic>
#include <mutex>
#include <string>
#include <vector>

#include "base/Log.h"

/// Looks out for texts in the log, one after the other: each counts only in a line after the one that met the last.
/// Knowing them beforehand, it has to keep no lines.
class LogWatch {
public:
    LogWatch();
    ~LogWatch();
    LogWatch(const LogWatch&) = delete;
    LogWatch& operator=(const LogWatch&) = delete;

    /// Gives the number to ask `HasSeen` with.
    size_t Expect(std::string text);
    bool HasSeen(size_t number) const { return number < seen_; }

private:
    void Read(const LogMessage& message);

    std::mutex mutex_;
    std::vector<std::string> expected_;
    std::atomic<size_t> seen_ = 0;
    int listener_;
};
