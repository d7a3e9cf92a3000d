#pragma once

#include "engine/object/CallbackList.h"
#include "engine/scene/Component.h"

namespace Qelt::Map {

/// The hook for whoever inspects the map's frame actions: see `FrameActionManager::debugger`. It shows nothing itself.
/// Main thread only, like every component.
class FrameActionDebugger final : public Component {
public:
    /// The queues may have changed.
    CallbackList<> RefreshEvent;
    /// Only stored, for an inspector that folds queues away.
    std::vector<bool> queueFoldState;

    void Refresh() { RefreshEvent.Invoke(); }
};

}  // namespace Qelt::Map
