#pragma once

#include <mutex>
#include <vector>

#include "engine/object/Callback.h"
#include "engine/scene/Component.h"

namespace Qelt::Map {

/// Notifies an inspector when the map's queues of frame actions change. A frame action is work that is spread over
/// several frames. See `FrameActionManager::debugger`.
class FrameActionDebugger final : public Component {
public:
    /// Unlike with `CallbackList`, listeners can be added and removed on any thread. They are called on the main
    /// thread. A listener that is removed during `Refresh` may still be called once.
    class Event {
    public:
        void Add(Callback<> listener);
        /// Removes the listener that equals `listener`. If there are several, removes the one that was added last.
        void Remove(const Callback<>& listener);

    private:
        friend FrameActionDebugger;
        std::vector<Callback<>> GetValidListeners();

        std::mutex mutex_;
        std::vector<Callback<>> listeners_;
    };

    /// Invoked when the queues may have changed.
    Event RefreshEvent;
    /// For each queue, whether an inspector shows it collapsed. Not used by this class.
    std::vector<bool> queueFoldState;

    /// If a listener throws, logs the error and calls the next one.
    void Refresh();
};

}  // namespace Qelt::Map
