#pragma once

#include <chrono>
#include <functional>
#include <mutex>

namespace Qelt::Chat {

/// Locks the state that the host's, the timers' and the links' threads share. Do not wait or call the host while
/// holding the lock.
[[nodiscard]] std::unique_lock<std::recursive_mutex> LockConnection();

/// A repeating timer on the engine's clock. It calls `elapsed` on the timers' thread, under the connection's lock: the
/// connection stays alive even while the host is busy.
class ChatTimer {
public:
    ChatTimer(std::chrono::milliseconds interval, std::function<void()> elapsed);
    ~ChatTimer() { Stop(); }
    ChatTimer(const ChatTimer&) = delete;
    ChatTimer& operator=(const ChatTimer&) = delete;

    /// Does nothing if the timer is running.
    void Start();
    void Stop();

    /// Fires the timers that are due. The timers' thread calls this four times a second. A timer that has missed
    /// several intervals fires once.
    static void FireDue();

private:
    const std::chrono::milliseconds interval_;
    const std::function<void()> elapsed_;
    std::chrono::nanoseconds due_{};
};

}  // namespace Qelt::Chat
