#pragma once

#include "battle/effects/moves/TSEffectBaseMove.h"

namespace Game::Effect {

/// With one path, a straight shot that follows its target. With several, a fan whose paths keep their directions; the
/// first of them to end hides the whole effect.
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
