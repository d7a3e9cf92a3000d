#pragma once

#include <vector>

#include "base/Guard.h"
#include "base/OrderedMap.h"
#include "core/log/D.h"
#include "engine/object/Callback.h"
#include "engine/object/ListenerKey.h"

namespace Qelt {

/// Handlers by key, called in the order of their registration. `Register` and `Unregister` take effect at the next
/// `ApplyPending`, so handlers may call them. A handler whose owner was destroyed is removed automatically.
template <class... Arguments>
class HandlerTable {
public:
    using Handler = Callback<Arguments...>;

    /// Both words name the kind of handler in the errors about a duplicate key: `queueWord` if the key is still queued,
    /// `liveWord` if the key is already active.
    HandlerTable(std::string_view queueWord, std::string_view liveWord) : queueWord_(queueWord), liveWord_(liveWord) {}

    void Register(const ListenerKey& key, Handler handler) {
        if (key.IsEmpty() || toAdd_.Add(key, std::move(handler))) return;
        D::Error("[FrameUpdateMgr] 已有同名 {0} 回调, name = {1}", queueWord_, key);
    }

    void Unregister(const ListenerKey& key) { toRemove_.push_back(key); }

    /// Adds the queued handlers, then removes the unregistered ones. Does nothing while the handlers are being called.
    void ApplyPending() {
        if (runningPasses_ > 0) return;
        for (const ListenerKey& key : orphans_) live_.Remove(key);
        orphans_.clear();
        if (!toAdd_.IsEmpty()) {
            for (auto& [key, handler] : std::exchange(toAdd_, {})) AddHandler(key, std::move(handler));
        }
        for (const ListenerKey& key : toRemove_) live_.Remove(key);
        toRemove_.clear();
    }

    /// Calls all handlers. Logs their exceptions.
    void CallAll(Arguments... arguments) {
        const int clearings = clearings_;
        ++runningPasses_;
        for (const auto& [key, handler] : live_) {
            if (!handler) orphans_.push_back(key);
            try {
                handler(arguments...);
            } catch (...) {
                const Stack thrownAt = Stack::OfLastThrow();
                Log::Write({CurrentExceptionMessage(), thrownAt.Text(), LogLevel::Error});
            }
            if (clearings != clearings_) break;
        }
        --runningPasses_;
    }

    /// Removes all handlers immediately. A running `CallAll` calls no more handlers.
    void Clear() {
        ++clearings_;
        live_.Clear();
        toAdd_.Clear();
        toRemove_.clear();
        orphans_.clear();
    }

private:
    void AddHandler(const ListenerKey& key, Handler handler) {
        Handler& place = live_[key];
        if (place) {
            D::Error("[FrameUpdateMgr] 已有同名 {0} {1}", liveWord_, key);
        } else {
            place = std::move(handler);
        }
    }

    std::string_view queueWord_;
    std::string_view liveWord_;
    OrderedMap<ListenerKey, Handler> live_;
    OrderedMap<ListenerKey, Handler> toAdd_;
    std::vector<ListenerKey> toRemove_;
    std::vector<ListenerKey> orphans_;
    int runningPasses_ = 0;
    int clearings_ = 0;
};

}  // namespace Qelt
