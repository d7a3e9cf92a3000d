#pragma once

#include <functional>
#include <string>
#include <string_view>

enum class LogLevel { Error, Assert, Warning, Log, Exception };

struct LogMessage {
    std::string text;
    std::string stack;  ///< Only errors and exceptions have one.
    LogLevel level = LogLevel::Log;
};

/// The log that everything writes to, from any thread. It keeps nothing: listeners decide where messages go.
class Log {
public:
    using Listener = std::function<void(const LogMessage&)>;
    enum class Hearing { AnyThread, MainThreadOnly };
    enum class Filter { All, ErrorsAndExceptions };

    static void Info(std::string_view text);
    static void Warning(std::string_view text);
    static void Error(std::string_view text);
    static void Write(const LogMessage& message);

    /// Listeners run in the writer's thread, one at a time. What a listener logs itself reaches only the others.
    static int AddListener(Listener listener, Hearing hearing = Hearing::AnyThread);
    /// Once this returns, the listener is not running on another thread and will not be called again.
    static void RemoveListener(int id);

    static void SetFilter(Filter filter);
    static std::string_view LevelName(LogLevel level);
};

/// Whether the caller is the thread that the program started with, the only one that may touch the engine.
bool OnMainThread();
