#pragma once

#include "battle/effects/moves/TSEffectBaseMove.h"

namespace Game::Effect {

/// Circles around the source at a randomly changing height. It never arrives: the end is reported by the effect's
/// reset.
class TSEffectCircleMove : public TSEffectBaseMove {
public:
    using TSEffectBaseMove::TSEffectBaseMove;

    /// Replaces circles with the same name on the source, and gets larger than the replaced ones.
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
