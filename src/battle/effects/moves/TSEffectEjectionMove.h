#pragma once

#include "battle/effects/moves/TSEffectBaseMove.h"

namespace Game::Effect {

/// Flies from the source to each waypoint in `MTList` in turn, and removes each waypoint that it has reached. Never
/// flies back to the source.
class TSEffectEjectionMove : public TSEffectBaseMove {
public:
    using TSEffectBaseMove::TSEffectBaseMove;

    bool InitMove() override;
    bool Update() override;
};

}  // namespace Game::Effect
