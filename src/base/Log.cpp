/*
 * Passes each message that the filter lets through to the subscribed listeners, on the writing
 * thread. One mutex guards the list of subscriptions and is held while listeners run, which keeps
 * calls from overlapping and makes removal wait for a running call. The filter is atomic, because
 * it is read before the lock is taken.
 */
#include "base/Log.h"

#include <unistd.h>

#include <atomic>
#include <memory>
#include <mutex>
#include <vector>

#include "base/Guard.h"
#include "base/Immortal.h"
#include "base/Stack.h"

namespace {

struct Subscription {
    int id;
    Log::Listener listener;
    Log::Source source;
    bool active = true;
};

struct LogState {
    // Recursive, because a listener may write, add or remove listeners during its own call.
    std::recursive_mutex mutex;
    std::vector<std::shared_ptr<Subscription>> subscriptions;
    int lastId = 0;
    std::atomic<Log::Filter> filter = Log::Filter::All;
};
Immortal<LogState> gLog;

bool PassesFilter(LogLevel level) {
    // Assert messages are dropped too when the filter is ErrorsAndExceptions.
    return gLog->filter == Log::Filter::All || level == LogLevel::Error || level == LogLevel::Exception;
}

void Deliver(Subscription& subscription, const LogMessage& message) {
    if (!subscription.active) return;
    if (subscription.source == Log::Source::MainThreadOnly && !OnMainThread()) return;
    // A message that the listener writes now comes back here on the same thread and is skipped.
    subscription.active = false;
    Guard([&] { subscription.listener(message); });
    // If the listener removed itself during the call, its id is 0 and it stays inactive.
    subscription.active = subscription.id != 0;
}

}  // namespace

void Log::Info(std::string_view text) { Write({std::string(text), {}, LogLevel::Log}); }
void Log::Warning(std::string_view text) { Write({std::string(text), {}, LogLevel::Warning}); }
void Log::Error(std::string_view text) { Write({std::string(text), Stack::Here().Text(), LogLevel::Error}); }

void Log::Write(const LogMessage& message) {
    if (!PassesFilter(message.level)) return;
    auto& state = *gLog;
    const std::lock_guard lock(state.mutex);
    // Iterates over a copy, because a listener may change the list. The shared pointers keep a
    // removed subscription alive until the loop ends.
    const auto subscriptions = state.subscriptions;
    for (const auto& subscription : subscriptions) Deliver(*subscription, message);
}

int Log::AddListener(Listener listener, Source source) {
    auto& state = *gLog;
    const std::lock_guard lock(state.mutex);
    state.subscriptions.push_back(std::make_shared<Subscription>(++state.lastId, std::move(listener), source));
    return state.lastId;
}

void Log::RemoveListener(int id) {
    auto& state = *gLog;
    const std::lock_guard lock(state.mutex);
    std::erase_if(state.subscriptions, [id](const auto& subscription) {
        if (subscription->id != id) return false;
        subscription->id = 0;
        subscription->active = false;
        return true;
    });
}

void Log::SetFilter(Filter filter) { gLog->filter = filter; }

std::string_view Log::LevelName(LogLevel level) {
    constexpr std::string_view kNames[] = {"Error", "Assert", "Warning", "Log", "Exception"};
    return kNames[static_cast<int>(level)];
}

bool OnMainThread() {
    // On Linux only the main thread's id equals the process id. The answer is computed once per
    // thread.
    thread_local const bool isMain = gettid() == getpid();
    return isMain;
}
