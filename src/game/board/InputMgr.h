#pragma once

#include <memory>

#include "foundation/singletons/Ins.h"
#include "game/board/SynthesisController.h"

namespace Game {

/// Publishes the gestures on the event bus, as `OnClickDown`, `OnClickUp`, `OnDragStart`, `OnDrag` and `OnDragEnd` with
/// the `Gesture` as their argument, and owns the controller that listens to them.
class InputMgr : public THelper::Ins<InputMgr> {
public:
    /// A second call changes nothing.
    void Init();
    void Dispose();

    std::unique_ptr<SynthesisController> synthesisCtrl;
};

}  // namespace Game
