/*
 * Starts the sound of an effect if `MayPlay` allows it, and stops that same sound at the end.
 */
#include "battle/effects/TSEffectSound.h"

#include "battle/effects/TSEffect1.h"
#include "battle/scene/GameConfig.h"
#include "foundation/audio/AudioMgr.h"
#include "game/idle/FakeWarManage.h"

namespace Game::Effect {

bool TSEffectSound::MayPlay(int soundId, bool isOfIdleBattle) {
    const Ref<AudioMgr> audio = AudioMgr::Instance();
    // The comparison lets sounds of the idle battle play only while `isStartFake` is true, and
    // other sounds only while it is false.
    return soundId > 0 && audio && isOfIdleBattle == Sprite::FakeWar::FakeWarManage::I().isStartFake &&
           audio->GetPlayingSourceInsCount(soundId) < Config::GameConfig::BATTLE_SOUND_FX_SOURCE_PLAYING_MAX_INS;
}

bool TSEffectSound::CanPlayEffSound(int soundId) const { return MayPlay(soundId, Effect().IsFakeWarEff); }

void TSEffectSound::InitSound() {
    if (!CanPlayEffSound(Effect().SoundID)) return;
    startedSound_ = Effect().SoundID;
    soundIns = AudioMgr::Instance()->PlaySound(startedSound_);
}

void TSEffectSound::Clear() {
    // The id is reset at once, so a second call, such as `OnDestory` after hiding, stops nothing.
    const int playId = std::exchange(soundIns, -1);
    const Ref<AudioMgr> audio = AudioMgr::Instance();
    // Play ids are reused. After the end of this sound, `playId` may belong to another sound.
    if (playId != -1 && audio && audio->AudioIdOf(playId) == startedSound_) audio->StopIns(playId);
}

}  // namespace Game::Effect
