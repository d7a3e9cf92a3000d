#include "app/program/LogWatch.h"

#include "base/Strings.h"
#include "core/log/LogRecord.h"

LogWatch::LogWatch() : listener_(Log::AddListener([this](const LogMessage& message) { Read(message); })) {}

LogWatch::~LogWatch() { Log::RemoveListener(listener_); }

size_t LogWatch::Expect(std::string text) {
    const std::lock_guard lock(mutex_);
    expected_.push_back(std::move(text));
    return expected_.size() - 1;
}

void LogWatch::Read(const LogMessage& message) {
    const std::string record = LogRecord(message);
    const std::lock_guard lock(mutex_);
    for (const std::string_view line : Strings::Split(record, '\n')) {
        if (seen_ < expected_.size() && Strings::Contains(line, expected_[seen_])) ++seen_;
    }
}
