#pragma once

#include "battle/effects/moves/TSEffectBaseMove.h"

namespace Game::Effect {

/// A chain shot: from the source to each waypoint of the effect's paths in turn, which it uses up. It never rebounds.
class TSEffectEjectionMove : public TSEffectBaseMove {
public:
    using TSEffectBaseMove::TSEffectBaseMove;

    bool InitMove() override;
    bool Update() override;
};

}  // namespace Game::Effect
