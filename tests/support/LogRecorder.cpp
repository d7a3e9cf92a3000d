/*
 * Collects log messages through a listener that is registered for the lifetime of the object.
 * Messages can come from several threads, so access to the list is guarded by `mutex_`.
 */
#include "tests/support/LogRecorder.h"

#include <algorithm>

#include "base/Strings.h"

// `listener_` is declared last, so the mutex and the list exist before the first message can
// arrive.
LogRecorder::LogRecorder()
    : listener_(Log::AddListener([this](const LogMessage& message) {
          const std::lock_guard lock(mutex_);
          messages_.push_back(message);
      })) {}

LogRecorder::~LogRecorder() { Log::RemoveListener(listener_); }

// Returns a copy, so callers can go through it without holding the lock.
std::vector<LogMessage> LogRecorder::Messages() const {
    const std::lock_guard lock(mutex_);
    return messages_;
}

std::vector<std::string> LogRecorder::Texts(LogLevel level) const {
    std::vector<std::string> texts;
    for (const LogMessage& message : Messages()) {
        if (message.level == level) texts.push_back(message.text);
    }
    return texts;
}

std::vector<std::string> LogRecorder::Errors() const {
    std::vector<std::string> texts;
    for (const LogMessage& message : Messages()) {
        if (message.level == LogLevel::Error || message.level == LogLevel::Exception) texts.push_back(message.text);
    }
    return texts;
}

// Counts messages, not occurrences: a text that contains the part twice counts once.
int LogRecorder::Count(std::string_view part) const {
    const std::lock_guard lock(mutex_);
    return static_cast<int>(std::ranges::count_if(
        messages_, [part](const LogMessage& message) { return Strings::Contains(message.text, part); }));
}

void LogRecorder::Clear() {
    const std::lock_guard lock(mutex_);
    messages_.clear();
}
