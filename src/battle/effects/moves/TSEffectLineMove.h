#pragma once

#include "battle/effects/moves/TSEffectBaseMove.h"

namespace Game::Effect {

/// Flies in straight lines. A single projectile follows its target. Several projectiles spread out and keep their
/// directions. When the first of them has reached the end of its path, the whole effect is hidden, or flies back if
/// `IsRebound` is true.
class TSEffectLineMove : public TSEffectBaseMove {
public:
    using TSEffectBaseMove::TSEffectBaseMove;

    bool InitMove() override;
    bool Update() override;

private:
    bool StepAlone();
    void StepInFan(int index);
    void EndInFan(int index, bool showRelation);
};

}  // namespace Game::Effect
