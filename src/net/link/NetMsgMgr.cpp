/*
 * Hands messages from the receiving thread to named listeners on the main thread. `AddMsg` puts
 * them into a queue that has its own mutex and a memory limit, and `FixedUpdate` takes them out in
 * order and passes them to the listeners. The listener table has no lock, so it must stay on the
 * main thread.
 */
#include "net/link/NetMsgMgr.h"

#include <deque>
#include <mutex>
#include <optional>

#include "base/Guard.h"
#include "base/Immortal.h"
#include "base/OrderedMap.h"
#include "core/log/D.h"
#include "engine/loop/Time.h"

namespace Qelt {
namespace {

class ReceiveQueue {
public:
    void Add(NetMsgData data) {
        const std::lock_guard lock(mutex_);
        // Throws before changing anything, so a rejected message leaves the count and the queue in
        // step.
        if (bytes_ + CostOf(data) > NetMsgMgr::kMaxQueuedBytes) throw std::runtime_error("The receive queue is full");
        bytes_ += CostOf(data);
        messages_.push_back(std::move(data));
    }

    std::optional<NetMsgData> Take() {
        const std::lock_guard lock(mutex_);
        if (messages_.empty()) return std::nullopt;
        std::optional data = std::move(messages_.front());
        messages_.pop_front();
        bytes_ -= CostOf(*data);
        return data;
    }

private:
    // Counts the struct and the reserved capacity, so that a flood of empty messages also reaches
    // the limit. `Add` and `Take` must charge the same cost for a message, or the count drifts.
    static size_t CostOf(const NetMsgData& data) { return sizeof data + data.Raw.capacity(); }

    std::mutex mutex_;
    std::deque<NetMsgData> messages_;
    size_t bytes_ = 0;
};
Immortal<ReceiveQueue> gReceiveQueue;

using Listeners = OrderedMap<std::string, Callback<const NetMsgData&>>;

/// `AddListener` and `RemoveListener` replace the table by a changed copy, so that a running `InvokeRecvHook` can keep
/// using the old table.
struct CurrentListeners {
    std::shared_ptr<const Listeners> table = std::make_shared<Listeners>();

    Listeners& Replace() {
        const auto copy = std::make_shared<Listeners>(*table);
        table = copy;
        return *copy;
    }
};
Immortal<CurrentListeners> gLinkListeners;

}  // namespace

void NetMsgMgr::AddMsg(NetMsgData data) { gReceiveQueue->Add(std::move(data)); }

void NetMsgMgr::AddListener(const std::string& name, Callback<const NetMsgData&> callback) {
    gLinkListeners->Replace()[name] = std::move(callback);
}

void NetMsgMgr::RemoveListener(const std::string& name) { gLinkListeners->Replace().Remove(name); }

void NetMsgMgr::FixedUpdate() {
    const int64_t start = Time::TickMilliseconds();
    for (int handled = 0; handled < MAX_INVOKE_COUNT; ++handled) {
        // Checks the time before taking a message, so none is taken and then lost. At 25 ms
        // another message still starts; at 26 ms the rest waits for the next call.
        if (Time::TickMilliseconds() - start > MAX_INVOKE_TICK) return;
        const std::optional<NetMsgData> data = gReceiveQueue->Take();
        if (!data) return;
        InvokeRecvHook(*data);
    }
}

void NetMsgMgr::InvokeRecvHook(const NetMsgData& data) {
    // This pointer keeps the old table alive if a callback adds or removes a listener during the
    // loop.
    const auto listeners = gLinkListeners->table;
    for (const auto& [name, callback] : *listeners) {
        // Catches per listener, so that one failure does not keep the message from the others.
        try {
            callback(data);
        } catch (...) {
            D::Error("[NetMgsMgr] Msg 回调异常，hook = {0}, error = {1}", name, CurrentExceptionMessage());
        }
    }
}

}  // namespace Qelt
