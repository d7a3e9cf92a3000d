#pragma once

#include <vector>

#include "base/Guard.h"
#include "base/OrderedMap.h"
#include "core/log/D.h"
#include "engine/object/Callback.h"
#include "engine/object/ListenerKey.h"

namespace Qelt {

/// One handler to a key, called in the order they joined. Changes are queued and take effect in `ApplyPending`, so
/// handlers may make them freely. A handler whose owner is gone leaves by itself.
template <class... Arguments>
class HandlerTable {
public:
    using Handler = Callback<Arguments...>;

    /// The two words name the table in the errors for a key that is taken: in the queue, and among the live handlers.
    HandlerTable(std::string_view queueWord, std::string_view liveWord) : queueWord_(queueWord), liveWord_(liveWord) {}

    void Register(const ListenerKey& key, Handler handler) {
        if (key.IsEmpty() || toAdd_.Add(key, std::move(handler))) return;
        D::Error("[FrameUpdateMgr] 已有同名 {0} 回调, name = {1}", queueWord_, key);
    }

    void Unregister(const ListenerKey& key) { toRemove_.push_back(key); }

    /// Additions come before removals. Does nothing while the handlers are being called.
    void ApplyPending() {
        if (runningPasses_ > 0) return;
        for (const ListenerKey& key : orphans_) live_.Remove(key);
        orphans_.clear();
        if (!toAdd_.IsEmpty()) {
            for (auto& [key, handler] : std::exchange(toAdd_, {})) Join(key, std::move(handler));
        }
        for (const ListenerKey& key : toRemove_) live_.Remove(key);
        toRemove_.clear();
    }

    /// A handler that throws is logged and stays; the others are still called.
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

    /// Also ends a pass that is running.
    void Clear() {
        ++clearings_;
        live_.Clear();
        toAdd_.Clear();
        toRemove_.clear();
        orphans_.clear();
    }

private:
    void Join(const ListenerKey& key, Handler handler) {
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
