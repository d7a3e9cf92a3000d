#pragma once

#include <atomic>
#include <mutex>
#include <string>
#include <vector>

#include "base/Log.h"

/// Searches the log for texts, in the order in which they were passed to `Expect`. Each text must be in a later line
/// than the text before it. Finds only lines that are logged after the text was passed to `Expect`.
class LogWatch {
public:
    LogWatch();
    ~LogWatch();
    LogWatch(const LogWatch&) = delete;
    LogWatch& operator=(const LogWatch&) = delete;

    /// Returns the number of this text for `HasSeen`.
    size_t Expect(std::string text);
    bool HasSeen(size_t number) const { return number < seen_; }

private:
    void Read(const LogMessage& message);

    std::mutex mutex_;
    std::vector<std::string> expected_;
    std::atomic<size_t> seen_ = 0;
    int listener_;
};
