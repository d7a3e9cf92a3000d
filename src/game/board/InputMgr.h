#pragma once

#include <memory>

#include "foundation/singletons/Ins.h"
#include "game/board/SynthesisController.h"

namespace Game {

/// Fires the touches and drags of the engine as events: `OnClickDown`, `OnClickUp`, `OnDragStart`, `OnDrag` and
/// `OnDragEnd`, with the `Gesture` as their argument. Owns the controller that handles these events.
class InputMgr : public THelper::Ins<InputMgr> {
public:
    /// Does nothing if already initialized.
    void Init();
    void Dispose();

    std::unique_ptr<SynthesisController> synthesisCtrl;
};

}  // namespace Game
