#pragma once

#include "battle/effects/TSEffectBase.h"

namespace Game::Effect {

/// The sound of an effect, from its start until it hides.
class TSEffectSound : public TSEffectBase {
public:
    /// Returns true if the sound may start. Returns false if the id is below 1, if the same sound is already playing
    /// twice, or if the sound belongs to the battle (real or idle) that is muted now.
    static bool MayPlay(int soundId, bool isOfIdleBattle);

    using TSEffectBase::TSEffectBase;

    /// The play id of the sound, or -1.
    int soundIns = -1;

    bool CanPlayEffSound(int soundId) const;
    void InitSound();
    void Clear() override;

private:
    int startedSound_ = 0;
};

}  // namespace Game::Effect
