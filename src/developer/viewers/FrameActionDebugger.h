#pragma once

#include <mutex>
#include <vector>

#include "engine/object/Callback.h"
#include "engine/scene/Component.h"

namespace Qelt::Map {

/// The hook for whoever inspects the map's frame actions: see `FrameActionManager::debugger`. It shows nothing itself.
class FrameActionDebugger final : public Component {
public:
    /// Unlike a `CallbackList`, it may be joined and left from any thread. Listeners are called on the main thread, and
    /// one that leaves during a refresh may still hear of that one.
    class Event {
    public:
        void Add(Callback<> listener);
        /// Removes the latest listener that equals this one, if there is any.
        void Remove(const Callback<>& listener);

    private:
        friend FrameActionDebugger;
        std::vector<Callback<>> LivingListeners();

        std::mutex mutex_;
        std::vector<Callback<>> listeners_;
    };

    /// Raised when the queues may have changed.
    Event RefreshEvent;
    /// Only stored, for an inspector that folds queues away.
    std::vector<bool> queueFoldState;

    /// A listener that throws is logged, and the others still run.
    void Refresh();
};

}  // namespace Qelt::Map
