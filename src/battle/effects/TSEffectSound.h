#pragma once

#include "battle/effects/TSEffectBase.h"

namespace Game::Effect {

/// The sound of an effect. Starts with the effect, and is stopped when the effect is hidden.
class TSEffectSound : public TSEffectBase {
public:
    /// Returns true if the sound may start. Returns false if the id is below 1, or if the same sound is already playing
    /// twice. Only one battle has sounds: the idle battle on the home screen if `FakeWarManage::isStartFake` is true,
    /// otherwise the real battle.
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
