#pragma once

#include <chrono>
#include <functional>
#include <mutex>

namespace Qelt::Chat {

/// Locks the state that the main thread shares with the threads of the chat. While holding the lock, do not block and
/// do not call the application's handler.
[[nodiscard]] std::unique_lock<std::recursive_mutex> LockConnection();

/// A repeating timer on the engine's clock. Calls `elapsed` on a separate thread, so that the connection stays alive
/// even while the main thread is busy. Holds the lock of `LockConnection` during the call.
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
