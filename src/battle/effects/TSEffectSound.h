#pragma once

#include "battle/effects/TSEffectBase.h"

namespace Game::Effect {

/// The sound of an effect, from its start until it hides.
class TSEffectSound : public TSEffectBase {
public:
    /// Returns whether a sound of a battle may start. False if the id is below 1, if the sound is already playing too
    /// often, or if its battle, the real or the idle one, is not the one that is running.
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
