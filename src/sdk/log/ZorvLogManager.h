#pragma once

#include <mutex>
#include <string>

#include "engine/object/CallbackList.h"

namespace Zorv {

/// Forwards the debug log of the SDK modules to subscribers, if the switch "ZorvLogManager" is on. Thread-safe.
class ZorvLogManager {
public:
    using RespondsToLog = Callback<const std::string&>;
    using RespondsToLogError = RespondsToLog;

    class Event {
    public:
        void Add(RespondsToLog handler);
        void Remove(const RespondsToLog& handler);

    private:
        friend class ZorvLogManager;

        /// Calls the current handlers on the caller's thread.
        void Raise(const std::string& msg);

        std::mutex mutex_;
        CallbackList<const std::string&> handlers_;
    };

    static Event& respondstoLogEvent();
    static Event& respondstoLogErrorEvent();

    static void Log(const std::string& msg);
    static void LogError(const std::string& msg);
};

}  // namespace Zorv
