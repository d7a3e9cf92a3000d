#pragma once

#include "battle/effects/moves/TSEffectBaseMove.h"

namespace Game::Effect {

/// Flies from the source to each waypoint of the effect's paths in turn, and removes the reached ones. It never
/// rebounds.
class TSEffectEjectionMove : public TSEffectBaseMove {
public:
    using TSEffectBaseMove::TSEffectBaseMove;

    bool InitMove() override;
    bool Update() override;
};

}  // namespace Game::Effect
