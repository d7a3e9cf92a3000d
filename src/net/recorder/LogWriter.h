#pragma once

#include <fstream>
#include <mutex>
#include <string>

#include "base/ActionThread.h"

namespace Logger {

/// Appends records to "log/log_20240302.txt" of the save folder, named after the day on which the writer was made.
class LogWriter {
public:
    /// `thread` does the writing and must outlive this. A file that cannot be opened is logged, and nothing is written.
    explicit LogWriter(ActionThread& thread);
    ~LogWriter() { Release(); }

    /// Returns at once.
    void WriteLog(std::string record);
    /// A write that fails is lost: to log that would only make another record.
    void Write(const std::string& record);
    /// Waits for what `WriteLog` was given, and closes the file.
    void Release();

private:
    ActionThread& thread_;
    std::mutex mutex_;
    std::ofstream file_;
};

}  // namespace Logger
