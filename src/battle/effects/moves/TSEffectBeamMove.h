#pragma once

#include "battle/effects/moves/TSEffectBaseMove.h"

namespace Game::Effect {

/// Stretches the effect's ribbons from the effect to its target. It never arrives: the end is reported by the effect's
/// reset.
class TSEffectBeamMove : public TSEffectBaseMove {
public:
    using TSEffectBaseMove::TSEffectBaseMove;

    bool InitMove() override;
    /// Also scrolls the texture. Ribbons with a shared material scroll it several times, and so faster.
    bool Update() override;
    void Clear() override;
    Vector3 GetBeamEndPoint() const;

private:
    void Stretch(float seconds) const;
};

}  // namespace Game::Effect
