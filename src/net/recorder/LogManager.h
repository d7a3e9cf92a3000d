#pragma once

#include <string>
#include <vector>

#include "base/Log.h"

namespace Logger {

/// Records the log, from any thread and in its order, in the day's file and for the viewers of the log port. Whoever
/// logs only pays for making the record: one thread of the recorder writes and sends.
///
/// The program switches it on when the build configuration says "log_recorder". Switching belongs to the main thread.
class LogManager {
public:
    static constexpr int DefaultLogPort = 21001;

    /// Whether the build configuration asks for the recorder.
    static bool IsConfigured();

    /// Does nothing while recording. A file or a port that cannot be opened is logged, and the other still serves.
    static void Initialize();
    /// Writes and sends what is left, then closes the file and the port. The application's quit does it too.
    static void Release();

    /// Opens a server with the default key at `Net::DeveloperListenAddress`. Does nothing while it is open.
    static void OpenLoggerPort();
    /// 0 unless the log port is open.
    static int Port();

    /// Moves the texts that viewers have sent to the end of the list.
    static void ReadCommands(std::vector<std::string>& commands);

    /// Switched off, the whole log lets only errors and exceptions through. It reads false until it is set.
    static bool ShowLogger();
    static void SetShowLogger(bool show);

    /// The log's listener for what the main thread writes.
    static void LogCallback(const LogMessage& message);
    /// The log's listener for what other threads write.
    static void LogMultiThreadCallback(const LogMessage& message);
    /// Makes the record and queues it; nothing while not recording.
    static void ProcessExceptionReport(const LogMessage& message);
};

}  // namespace Logger
