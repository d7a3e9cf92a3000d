/*
 * Runs the chat's repeating timers on one detached thread, which starts with the first timer and
 * wakes every 250 ms. The list of running timers and the callbacks share the connection lock, so a
 * slow callback delays the other timers and whoever waits for the lock.
 */
#include "chat/connection/ChatTimer.h"

#include <algorithm>
#include <thread>
#include <vector>

#include "base/Guard.h"
#include "base/Immortal.h"
#include "engine/loop/Time.h"

namespace Qelt::Chat {
namespace {

constexpr std::chrono::milliseconds kTimerTick{250};

struct ChatTimers {
    // Recursive, because callbacks run under the lock and may call Start, Stop or Connect, which
    // lock again.
    std::recursive_mutex connectionMutex;
    std::vector<ChatTimer*> running;
    bool hasThread = false;
};
Immortal<ChatTimers> gChatTimers;

[[noreturn]] void RunTimersThread() {
    while (true) {
        std::this_thread::sleep_for(kTimerTick);
        Guard(ChatTimer::FireDue);
    }
}

}  // namespace

std::unique_lock<std::recursive_mutex> LockConnection() { return std::unique_lock(gChatTimers->connectionMutex); }

ChatTimer::ChatTimer(std::chrono::milliseconds interval, std::function<void()> elapsed)
    : interval_(interval), elapsed_(std::move(elapsed)) {}

void ChatTimer::Start() {
    const auto lock = LockConnection();
    ChatTimers& timers = *gChatTimers;
    if (std::ranges::count(timers.running, this)) return;
    if (!timers.hasThread) std::thread(RunTimersThread).detach();
    timers.hasThread = true;
    due_ = Time::CurrentClock().Elapsed() + interval_;
    timers.running.push_back(this);
}

void ChatTimer::Stop() {
    // Waits for a callback on another thread to finish. The destructor needs this.
    const auto lock = LockConnection();
    std::erase(gChatTimers->running, this);
}

void ChatTimer::FireDue() {
    const auto lock = LockConnection();
    const std::vector<ChatTimer*>& running = gChatTimers->running;
    if (running.empty()) return;
    const std::chrono::nanoseconds now = Time::CurrentClock().Elapsed();
    // `elapsed_` may start and stop timers, so search again after each call.
    while (true) {
        const auto earliest = std::ranges::min_element(running, {}, &ChatTimer::due_);
        if (earliest == running.end() || (*earliest)->due_ > now) return;
        ChatTimer& timer = **earliest;
        timer.due_ += timer.interval_;
        // With an interval of 5 s and a due time of 10 s, firing at 10.1 s gives 15 s. Firing at
        // 21 s gives 26 s, which skips the missed rounds.
        if (timer.due_ <= now) timer.due_ = now + timer.interval_;
        timer.elapsed_();
    }
}

}  // namespace Qelt::Chat
