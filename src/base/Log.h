#pragma once

#include <functional>
#include <string>
#include <string_view>

enum class LogLevel { Error, Assert, Warning, Log, Exception };

struct LogMessage {
    std::string text;
    std::string stack;  ///< Set only for errors and exceptions.
    LogLevel level = LogLevel::Log;
};

/// The program's log, which any thread may use. Passes messages to the listeners and does not store them.
class Log {
public:
    using Listener = std::function<void(const LogMessage&)>;
    enum class Source { AnyThread, MainThreadOnly };
    enum class Filter { All, ErrorsAndExceptions };

    static void Info(std::string_view text);
    static void Warning(std::string_view text);
    static void Error(std::string_view text);
    static void Write(const LogMessage& message);

    /// Listeners are called on the thread that writes the message, but never on two threads at once. A listener does
    /// not receive messages that it causes itself.
    static int AddListener(Listener listener, Source source = Source::AnyThread);
    /// After the return, the listener is not running on another thread and is never called again.
    static void RemoveListener(int id);

    static void SetFilter(Filter filter);
    static std::string_view LevelName(LogLevel level);
};

/// Engine functions may be called only on the main thread, unless they are documented as thread-safe.
bool OnMainThread();
