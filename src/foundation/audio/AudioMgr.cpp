/*
 * Plays sounds by audio id. Play looks up the table row, PlayNormal loads the clip and takes an
 * object from pool_, and GameAudioID records the play id so that Stop and Pause can find the sound
 * by its audio id. Objects stay in pool_ and are reused within their group, music or sound
 * effects. inUse_ lists the objects handed out; EachFrame removes those that no longer play and
 * then sets the dimming of the music.
 */
#include "foundation/audio/AudioMgr.h"

#include <algorithm>

#include "core/log/D.h"
#include "foundation/config/rows/CAudioCfg.h"
#include "foundation/storage/GamePlayerPrefs.h"

using Qelt::AudioObject;
using Qelt::kNoPlayId;

REGISTER_TYPE(AudioMgr);

namespace {

/// While one of these sounds is playing, the music is quieter.
constexpr int kFanfares[] = {GameAudioID::ui_stage_success, GameAudioID::ui_stage_fail, GameAudioID::ui_button_battle};
constexpr float kMusicDuringFanfare = 0.5f;

Ref<AudioMgr> gAudioMgr;

int PlayRow(AudioMgr& manager, int audioId, const Cfg::G::CAudioCfg& row) {
    return manager.PlayAduio(audioId, row.AudioPath(), static_cast<float>(row.Time()), row.Volume(), /*speed=*/1,
                             Qelt::AudioPlayMode::Normal, /*is3DAudio=*/false, row.IsLoop() == 1, /*isPreload=*/false);
}

}  // namespace

void AudioMgr::Initialize(const std::string& name) {
    if (gAudioMgr) DestroyNow(&gAudioMgr->Owner());
    // The new manager numbers its pool from 0 again, so play ids recorded for the old one would
    // point to other sounds.
    GameAudioID::GetAllMusic().clear();
    const Ref<SceneObject> object = SceneObject::Create(name);
    object->AddComponent<AudioMgr>();
    object->SurviveSceneLoads();
}

Ref<AudioMgr> AudioMgr::Instance() { return gAudioMgr; }

bool AudioMgr::IsBgMusic(int audioId) {
    return audioId == GameAudioID::music_bg_main || audioId == GameAudioID::music_bg_stage ||
           audioId == GameAudioID::music_bg_loading;
}

void AudioMgr::InitPlayFlag() {
    // Must be read before the next line, which stores kMusicKey at the first start. After that
    // HasKey would be true, and the sound effects would be read from a key that is not written
    // yet.
    const bool isFirstStart = !GamePlayerPrefs::HasKey(kMusicKey);
    SetIsPlayMusic(isFirstStart || GamePlayerPrefs::GetBool(kMusicKey));
    SetIsPlaySound(isFirstStart || GamePlayerPrefs::GetBool(kSoundKey));
}

int AudioMgr::Play(int audioId) {
    const auto row = Cfg::C::CAudioCfg::I(audioId);
    Qelt::D::Assert(static_cast<bool>(row), "[GameAudio] Audio config {0} not found.", audioId);
    if (!row) return kNoPlayId;
    const int playId = PlayRow(*this, audioId, *row);
    GameAudioID::SetMusicPlayerId(audioId, playId);
    return playId;
}

int AudioMgr::PlayMusic(int audioId) { return audioId > 0 && IsPlayMusic() ? Play(audioId) : kNoPlayId; }

int AudioMgr::PlaySound(int audioId) { return audioId > 0 && IsPlaySound() ? Play(audioId) : kNoPlayId; }

int AudioMgr::PlayAduio(int audioId, const std::string& assetPath, float time, float volume, float speed,
                        Qelt::AudioPlayMode /*mode*/, bool is3DAudio, bool isLoop, bool isPreload) {
    if (assetPath.empty()) {
        Log::Error("音效配置表错误");
        return kNoPlayId;
    }
    return PlayNormal(audioId, assetPath, time, volume, speed, is3DAudio, Owner(), isLoop, isPreload);
}

int AudioMgr::PlayNormal(int audioId, const std::string& assetPath, float time, float volume, float speed,
                         bool is3DAudio, Ref<SceneObject> /*parent*/, bool isLoop, bool isPreload) {
    const Ref<SoundClip> clip = clips_.Get(assetPath);
    if (!clip) return kNoPlayId;
    const bool isMusic = IsBgMusic(audioId);
    const Group& group = isMusic ? music_ : sound_;
    AudioObject& audio = TryGetAudioObject(audioId, isMusic);
    // If the group is switched off, the object is taken but not started, and the next EachFrame
    // drops it from inUse_.
    if (group.isOn || isPreload) {
        audio.Play(clip, time, volume, speed, is3DAudio, isLoop);
        audio.AudioAssetPath = assetPath;
    }
    // TryGetAudioObject recognizes the objects of a group by this parent. A new object starts
    // below the manager and joins its group here.
    audio.gameObject()->SetParent(group.root);
    audio.gameObject()->SetLocalPosition({});
    return audio.ID();
}

AudioObject& AudioMgr::TryGetAudioObject(int audioId, bool isMusic) {
    const Ref<SceneObject> root = (isMusic ? music_ : sound_).root;
    const auto isFree = [&](const AudioObject& audio) {
        return audio.gameObject()->Parent() == root && !audio.IsPlaying();
    };
    if (const auto newestFree = std::find_if(pool_.rbegin(), pool_.rend(), isFree); newestFree != pool_.rend()) {
        newestFree->SetAudioId(audioId);
        return *inUse_.emplace_back(&*newestFree);
    }
    // The size is read before the object is added, so the id equals the index: 0 for the first
    // object, 1 for the second. Growing a deque at its end leaves pointers to its elements valid.
    AudioObject& added = pool_.emplace_back(static_cast<int>(pool_.size()), audioId);
    added.gameObject()->SetParent(Owner());
    return *inUse_.emplace_back(&added);
}

void AudioMgr::PreLoadAudio() {
    // PlayNormal puts the clip into clips_. As the object is stopped at once, the next row of the
    // same group can reuse it. PlayRow does not touch GameAudioID, so the recorded play ids stay
    // as they are.
    for (const auto& row : Cfg::C::CAudioCfg::RawList()) {
        if (AudioObject* audio = FindInUse(PlayRow(*this, row->Id(), *row))) audio->Stop();
    }
}

void AudioMgr::Stop(int audioId) {
    if (AudioObject* audio = FindLastPlayOf(audioId)) audio->Stop();
    GameAudioID::RemovePlayId(audioId);
}

void AudioMgr::StopIns(int playId) {
    AudioObject* audio = FindInUse(playId);
    if (!audio) return;
    audio->Stop();
    inUse_.erase(std::ranges::find(inUse_, audio));
}

void AudioMgr::StopAll() {
    for (AudioObject* audio : inUse_) audio->Stop();
    inUse_.clear();
}

void AudioMgr::Pause(int audioId) {
    if (AudioObject* audio = FindLastPlayOf(audioId)) audio->Pause();
}

void AudioMgr::PauseIns(int playId) {
    if (AudioObject* audio = FindInUse(playId)) audio->Pause();
}

int AudioMgr::GetPlayingSourceInsCount(int audioId) const {
    const auto playsIt = [&](const AudioObject* audio) { return audio->SourceId == audioId && audio->IsPlaying(); };
    return static_cast<int>(std::ranges::count_if(inUse_, playsIt));
}

int AudioMgr::AudioIdOf(int playId) const {
    const AudioObject* audio = FindInUse(playId);
    return audio ? audio->SourceId : 0;
}

void AudioMgr::WhenCreated() {
    gAudioMgr = this;
    music_.root = SceneObject::Create("MusicObj", Owner());
    sound_.root = SceneObject::Create("SoundObj", Owner());
    InitPlayFlag();
}

void AudioMgr::EachFrame() {
    // StopIns erases the first entry with the id, which lies before index if the object is listed
    // twice. Going backwards copes with that: from A, B, A with only B playing, index 2 erases the
    // first A, index 1 finds the other A, and index 0 finds B.
    for (auto index = std::ssize(inUse_) - 1; index >= 0; --index) {
        if (!inUse_[index]->IsPlaying()) StopIns(inUse_[index]->ID());
    }
    DimMusicDuringFanfares();
}

AudioObject* AudioMgr::FindInUse(int playId) const {
    const auto found = std::ranges::find(inUse_, playId, &AudioObject::ID);
    return found != inUse_.end() ? *found : nullptr;
}

AudioObject* AudioMgr::FindLastPlayOf(int audioId) const {
    AudioObject* audio = FindInUse(GameAudioID::GetMusicPlayId(audioId));
    // Without a record GetMusicPlayId returns the audio id itself, and a recorded object may have
    // been reused, so SourceId decides. For sound 4 without a record, object 4 is rejected if it
    // was last given sound 9.
    return audio && audio->SourceId == audioId ? audio : nullptr;
}

void AudioMgr::DimMusicDuringFanfares() {
    const bool hasFanfare = std::ranges::any_of(kFanfares, [&](int id) { return GetPlayingSourceInsCount(id) > 0; });
    // Set again in each frame, so the music goes back to 1 on its own once no fanfare is playing.
    for (AudioObject* audio : inUse_) {
        if (IsBgMusic(audio->SourceId)) audio->Source()->dimming = hasFanfare ? kMusicDuringFanfare : 1;
    }
}

// Changes only the flag and the stored choice. Sounds that are already playing go on, unless Show
// deactivates their parent.
void AudioMgr::Group::Switch(bool on) {
    if (on == isOn) return;
    isOn = on;
    GamePlayerPrefs::SetBool(key, on);
}

void AudioMgr::Group::Show(bool shown) {
    Switch(shown);
    root->SetActive(shown);  // Deactivating a sound source stops it.
}
