#pragma once

#include "battle/effects/moves/TSEffectBaseMove.h"

namespace Game::Effect {

/// Stretches the effect's ribbons from the effect to its target. It never arrives: only the effect's reset reports it.
class TSEffectBeamMove : public TSEffectBaseMove {
public:
    using TSEffectBaseMove::TSEffectBaseMove;

    bool InitMove() override;
    /// The texture scrolls in the ribbons' shared material, once for each ribbon that has it.
    bool Update() override;
    void Clear() override;
    Vector3 GetBeamEndPoint() const;

private:
    void Stretch(float seconds) const;
};

}  // namespace Game::Effect
