#pragma once

#include <memory>

#include "foundation/singletons/Ins.h"
#include "game/board/SynthesisController.h"

namespace Game {

/// Fires each gesture of the engine as an event: `OnClickDown`, `OnClickUp`, `OnDragStart`, `OnDrag` or `OnDragEnd`,
/// with the `Gesture` as its argument. Owns the controller that handles these events.
class InputMgr : public THelper::Ins<InputMgr> {
public:
    /// A second call does nothing.
    void Init();
    void Dispose();

    std::unique_ptr<SynthesisController> synthesisCtrl;
};

}  // namespace Game
