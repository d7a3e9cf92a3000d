#pragma once

#include "battle/effects/moves/TSEffectBaseMove.h"

namespace Game::Effect {

/// A single path flies straight to the target's current position. Several paths form a fan and keep their directions;
/// when the first one ends, the whole effect is hidden.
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
