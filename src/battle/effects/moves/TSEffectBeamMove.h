#pragma once

#include "battle/effects/moves/TSEffectBaseMove.h"

namespace Game::Effect {

/// Stretches the effect's ribbons from the effect to its target. It never arrives: the end is reported by the effect's
/// reset.
class TSEffectBeamMove : public TSEffectBaseMove {
public:
    using TSEffectBaseMove::TSEffectBaseMove;

    bool InitMove() override;
    /// Stretches the ribbons again and scrolls their texture. A material that several ribbons share scrolls faster.
    bool Update() override;
    void Clear() override;
    Vector3 GetBeamEndPoint() const;

private:
    void Stretch(float seconds) const;
};

}  // namespace Game::Effect
