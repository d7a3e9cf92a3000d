#pragma once

#include <fstream>
#include <mutex>
#include <string>

#include "base/ActionThread.h"

namespace Logger {

/// Appends records to a file in the save folder, such as "log/log_20240302.txt". The date is the day on which the
/// writer was created.
class LogWriter {
public:
    /// `thread` does the writing and must outlive the writer. If the file cannot be opened, logs an error and writes
    /// nothing.
    explicit LogWriter(ActionThread& thread);
    ~LogWriter() { Release(); }

    /// Queues the record for `Write`.
    void WriteLog(std::string record);
    /// Ignores errors, because logging an error would create another record.
    void Write(const std::string& record);
    /// Waits until the queued records are written, and closes the file.
    void Release();

private:
    ActionThread& thread_;
    std::mutex mutex_;
    std::ofstream file_;
};

}  // namespace Logger
