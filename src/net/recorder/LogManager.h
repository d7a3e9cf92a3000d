#pragma once

#include <string>
#include <vector>

#include "base/Log.h"

namespace Logger {

/// Writes the log to a file and sends it to viewers: programs of developers that are connected to the log port, a TCP
/// port. A separate thread writes and sends, so that logging stays fast. Call `Initialize`, `Release` and
/// `OpenLoggerPort` on the main thread.
class LogManager {
public:
    static constexpr int DefaultLogPort = 21001;

    /// True if "log_recorder" is set in the build configuration. The program then calls `Initialize`.
    static bool IsConfigured();

    /// Starts the recorder, unless it is running. If the file or the port cannot be opened, logs an error and continues
    /// without the file or the port.
    static void Initialize();
    /// Writes and sends the queued records, then closes the file and the port. Called before the program exits.
    static void Release();

    /// Opens the log port at the address `Net::DeveloperListenAddress`, with the default private key. Does nothing if
    /// the port is open.
    static void OpenLoggerPort();
    /// The number of the log port, or 0 if the port is closed.
    static int Port();

    /// Appends the unread texts of all viewers to `commands`.
    static void ReadCommands(std::vector<std::string>& commands);

    /// The value of the latest `SetShowLogger`, or false if there was none.
    static bool ShowLogger();
    /// If `show` is false, the log drops all messages except errors and exceptions.
    static void SetShowLogger(bool show);

    /// Called by the log for each message of the main thread.
    static void LogCallback(const LogMessage& message);
    /// Called by the log for each message. Ignores messages of the main thread.
    static void LogMultiThreadCallback(const LogMessage& message);
    /// Queues a record of the message. Does nothing if the recorder is not running.
    static void ProcessExceptionReport(const LogMessage& message);
};

}  // namespace Logger
