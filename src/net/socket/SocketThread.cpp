#include "net/socket/SocketThread.h"

#include <sys/epoll.h>
#include <sys/eventfd.h>

#include <algorithm>
#include <array>
#include <map>
#include <memory>
#include <mutex>
#include <span>
#include <thread>
#include <unordered_map>
#include <vector>

#include "base/Guard.h"
#include "base/Immortal.h"
#include "net/socket/SystemCall.h"

namespace Net {
namespace {

using Clock = std::chrono::steady_clock;
using WatchId = SocketThread::WatchId;
using Watcher = std::function<void(Readiness)>;

constexpr WatchId kWakeUp = 0;
constexpr int kWaitForever = -1;

class EventLoop {
public:
    EventLoop() {
        Control(EPOLL_CTL_ADD, kWakeUp, wakeUp_, {.read = true});
        std::thread([this] {
            for (;;) Turn();
        }).detach();
    }

    WatchId Watch(int descriptor, Readiness wanted, Watcher watcher) {
        const std::lock_guard lock(mutex_);
        Control(EPOLL_CTL_ADD, ++lastId_, descriptor, wanted);
        watchers_[lastId_] = std::make_shared<Watcher>(std::move(watcher));
        return lastId_;
    }

    void Control(int operation, WatchId watch, int descriptor, Readiness wanted) {
        epoll_event event{.events = (wanted.read ? EPOLLIN : 0u) | (wanted.write ? EPOLLOUT : 0u), .data{.u64 = watch}};
        CheckSystemCall(epoll_ctl(poller_, operation, descriptor, &event), "Watching a socket");
    }

    void Forget(WatchId watch, int descriptor) {
        epoll_ctl(poller_, EPOLL_CTL_DEL, descriptor, nullptr);
        const std::lock_guard lock(mutex_);
        watchers_.erase(watch);
    }

    void Post(std::function<void()> action, Clock::time_point due) {
        const std::lock_guard lock(mutex_);
        posted_.emplace(due, std::move(action));
        eventfd_write(wakeUp_, 1);
    }

private:
    void Turn() {
        std::array<epoll_event, 64> events;
        const int count = epoll_wait(poller_, events.data(), events.size(), MillisecondsToNextAction());
        for (const epoll_event& event : std::span(events.data(), std::max(count, 0))) Dispatch(event);
        for (const auto& action : TakeDueActions()) Guard(action);
    }

    void Dispatch(const epoll_event& event) {
        if (event.data.u64 == kWakeUp) {
            eventfd_t ignored;
            eventfd_read(wakeUp_, &ignored);
        } else if (const auto watcher = FindWatcher(event.data.u64)) {
            const auto has = [&](uint32_t flag) { return (event.events & (flag | EPOLLERR | EPOLLHUP)) != 0; };
            Guard([&] { (*watcher)({.read = has(EPOLLIN), .write = has(EPOLLOUT)}); });
        }
    }

    std::shared_ptr<Watcher> FindWatcher(WatchId watch) {
        const std::lock_guard lock(mutex_);
        const auto found = watchers_.find(watch);
        return found == watchers_.end() ? nullptr : found->second;
    }

    int MillisecondsToNextAction() {
        const std::lock_guard lock(mutex_);
        if (posted_.empty()) return kWaitForever;
        const auto wait = std::chrono::ceil<std::chrono::milliseconds>(posted_.begin()->first - Clock::now());
        return static_cast<int>(std::max<int64_t>(wait.count(), 0));
    }

    std::vector<std::function<void()>> TakeDueActions() {
        std::vector<std::function<void()>> due;
        const std::lock_guard lock(mutex_);
        while (!posted_.empty() && posted_.begin()->first <= Clock::now()) {
            due.push_back(std::move(posted_.extract(posted_.begin()).mapped()));
        }
        return due;
    }

    const int poller_ = CheckSystemCall(epoll_create1(EPOLL_CLOEXEC), "Starting the socket thread");
    const int wakeUp_ = CheckSystemCall(eventfd(0, EFD_CLOEXEC | EFD_NONBLOCK), "Starting the socket thread");
    std::mutex mutex_;
    // Ids are never reused, unlike descriptors, so a late event cannot reach another socket.
    WatchId lastId_ = kWakeUp;
    std::unordered_map<WatchId, std::shared_ptr<Watcher>> watchers_;
    std::multimap<Clock::time_point, std::function<void()>> posted_;
};
Immortal<EventLoop> gEventLoop;

}  // namespace

WatchId SocketThread::Watch(int descriptor, Readiness wanted, Watcher whenReady) {
    return gEventLoop->Watch(descriptor, wanted, std::move(whenReady));
}

void SocketThread::Change(WatchId watch, int descriptor, Readiness wanted) {
    gEventLoop->Control(EPOLL_CTL_MOD, watch, descriptor, wanted);
}

void SocketThread::Forget(WatchId watch, int descriptor) { gEventLoop->Forget(watch, descriptor); }

void SocketThread::Post(std::function<void()> action, std::chrono::milliseconds delay) {
    gEventLoop->Post(std::move(action), Clock::now() + delay);
}

}  // namespace Net
