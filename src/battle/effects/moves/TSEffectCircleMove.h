#pragma once

#include "battle/effects/moves/TSEffectBaseMove.h"

namespace Game::Effect {

/// Circles around the source at a randomly changing height. The effect never arrives, so `OnDestory` calls the callback
/// for the end of the move.
class TSEffectCircleMove : public TSEffectBaseMove {
public:
    using TSEffectBaseMove::TSEffectBaseMove;

    /// Destroys the other effects that are attached to the source and have the same name as this effect. This effect
    /// then gets a larger scale, up to `MaxCircleScale`.
    bool InitMove() override;
    bool Update() override;
    /// Chooses a new random height.
    void GetCircleOffsetY();

private:
    /// In radians.
    float circleAngle_ = 0;
    float offectY_ = 0;
};

}  // namespace Game::Effect
