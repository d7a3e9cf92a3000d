#pragma once

#include <functional>
#include <string>
#include <string_view>

enum class LogLevel { Error, Assert, Warning, Log, Exception };

struct LogMessage {
    std::string text;
    std::string stack;  ///< Empty except for errors and exceptions.
    LogLevel level = LogLevel::Log;
};

/// The log of the whole program, for all threads. Stores nothing: messages only go to the listeners.
class Log {
public:
    using Listener = std::function<void(const LogMessage&)>;
    /// The threads whose messages a listener receives.
    enum class Source { AnyThread, MainThreadOnly };
    enum class Filter { All, ErrorsAndExceptions };

    static void Info(std::string_view text);
    static void Warning(std::string_view text);
    static void Error(std::string_view text);
    static void Write(const LogMessage& message);

    /// Listeners run on the thread that writes the message, one at a time. A listener does not receive its own
    /// messages.
    static int AddListener(Listener listener, Source source = Source::AnyThread);
    /// After this returns, the listener is not running on another thread and is never called again.
    static void RemoveListener(int id);

    static void SetFilter(Filter filter);
    static std::string_view LevelName(LogLevel level);
};

/// True on the main thread. Engine functions that are not documented as thread-safe may only be called there.
bool OnMainThread();
