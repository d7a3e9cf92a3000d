#pragma once

#include "battle/effects/TSEffectBase.h"

namespace Game::Effect {

/// The sound that an effect plays from its start until it hides.
class TSEffectSound : public TSEffectBase {
public:
    /// The rule for every sound of a fight: it does not play too often at once, and belongs to the battle, idle or
    /// real, that is running.
    static bool MayPlay(int soundId, bool isOfIdleBattle);

    using TSEffectBase::TSEffectBase;

    /// The play id, or -1.
    int soundIns = -1;

    bool CanPlayEffSound(int soundId) const;
    void InitSound();
    void Clear() override;

private:
    int startedSound_ = 0;
};

}  // namespace Game::Effect
