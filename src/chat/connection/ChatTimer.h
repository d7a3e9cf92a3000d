#pragma once

#include <chrono>
#include <functional>
#include <mutex>

namespace Qelt::Chat {

/// The host's thread, the timers' and the links' meet under this one lock. Nobody waits for anything while holding it,
/// and no callback of the host runs under it.
[[nodiscard]] std::unique_lock<std::recursive_mutex> LockConnection();

/// Once started, it fires every interval of the engine's clock until it is stopped: under the connection's lock and on
/// the timers' thread, so that the link is kept while the host is busy.
class ChatTimer {
public:
    ChatTimer(std::chrono::milliseconds interval, std::function<void()> elapsed);
    ~ChatTimer() { Stop(); }
    ChatTimer(const ChatTimer&) = delete;
    ChatTimer& operator=(const ChatTimer&) = delete;

    /// A timer that runs keeps its beat.
    void Start();
    void Stop();

    /// What the timers' thread does four times a second. A timer that has missed several beats fires once.
    static void FireDue();

private:
    const std::chrono::milliseconds interval_;
    const std::function<void()> elapsed_;
    std::chrono::nanoseconds due_{};
};

}  // namespace Qelt::Chat
