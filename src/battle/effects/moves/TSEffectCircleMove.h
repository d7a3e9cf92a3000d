#pragma once

#include "battle/effects/moves/TSEffectBaseMove.h"

namespace Game::Effect {

/// Circles the source at a wandering height. It never arrives: only the effect's reset reports it.
class TSEffectCircleMove : public TSEffectBaseMove {
public:
    using TSEffectBaseMove::TSEffectBaseMove;

    /// Takes the place of circles of the same name that hang on the source, and outgrows them.
    bool InitMove() override;
    bool Update() override;
    /// Draws the next height to drift to.
    void GetCircleOffsetY();

private:
    /// In radians.
    float circleAngle_ = 0;
    float offectY_ = 0;
};

}  // namespace Game::Effect
