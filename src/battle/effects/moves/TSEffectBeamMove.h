#pragma once

#include "battle/effects/moves/TSEffectBaseMove.h"

namespace Game::Effect {

/// Stretches the effect's ribbons from the effect to its target. A beam never arrives, so `OnDestory` calls the
/// callback for the end of the move.
class TSEffectBeamMove : public TSEffectBaseMove {
public:
    using TSEffectBaseMove::TSEffectBaseMove;

    bool InitMove() override;
    /// Updates the ends of the ribbons and scrolls their texture. If several ribbons share a material, its texture
    /// scrolls faster.
    bool Update() override;
    void Clear() override;
    Vector3 GetBeamEndPoint() const;

private:
    void Stretch(float seconds) const;
};

}  // namespace Game::Effect
