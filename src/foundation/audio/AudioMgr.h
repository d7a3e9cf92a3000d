#pragma once

#include <deque>
#include <vector>

#include "foundation/audio/AudioObject.h"
#include "foundation/audio/AudioPlayMode.h"
#include "foundation/audio/ClipCache.h"
#include "foundation/audio/GameAudioID.h"

/// The game's way to music and sound effects. An audio id is a row of the audio table; a play id names the pooled
/// object that plays it, and is `Qelt::kNoPlayId` when there is none.
class AudioMgr final : public Component {
public:
    /// Where the switch of the music is stored.
    static constexpr std::string_view kMusicKey = "Music_Pre_Key";
    /// Where the switch of the sound effects is stored.
    static constexpr std::string_view kSoundKey = "Sfx_Pre_Key";

    /// Makes the manager on a new object that survives scene loads. One that is there ends, with all that it plays.
    static void Initialize(const std::string& name);
    static Ref<AudioMgr> Instance();
    static bool IsBgMusic(int audioId);

    bool IsPlayMusic() const { return music_.isOn; }
    bool IsPlaySound() const { return sound_.isOn; }
    void SetIsPlayMusic(bool isOn) { music_.Switch(isOn); }
    void SetIsPlaySound(bool isOn) { sound_.Switch(isOn); }
    /// Reads the stored switches; at the first start both are on.
    void InitPlayFlag();
    /// Sets the switch of the music; off also silences what is playing.
    void ShowMusicAll(bool isShow) { music_.Show(isShow); }
    /// Sets the switch of the sound effects; off also silences what is playing.
    void ShowSoundAll(bool isShow) { sound_.Show(isShow); }

    /// Also gives a play id while the group of the sound is switched off; the play then stays silent.
    int Play(int audioId);
    int PlayMusic(int audioId);
    int PlaySound(int audioId);
    /// The mode has no effect. `isPreload` starts the sound even while its group is switched off.
    int PlayAduio(int audioId, const std::string& assetPath, float time, float volume, float speed,
                  Qelt::AudioPlayMode mode, bool is3DAudio, bool isLoop, bool isPreload);
    /// The parent has no effect: every sound hangs under its group's root.
    int PlayNormal(int audioId, const std::string& assetPath, float time, float volume, float speed, bool is3DAudio,
                   Ref<SceneObject> parent, bool isLoop, bool isPreload);
    /// An object of the group that is not playing, or a new one. It counts as taken until a frame finds it silent.
    Qelt::AudioObject& TryGetAudioObject(int audioId, bool isMusic);
    /// Loads every clip of the audio table; nothing is heard.
    void PreLoadAudio();

    /// Stops the last play of the audio id, unless its object has gone on to another sound.
    void Stop(int audioId);
    void StopIns(int playId);
    void StopAll();
    /// Nothing resumes: the next frame turns a pause into a stop.
    void Pause(int audioId);
    void PauseIns(int playId);
    int GetPlayingSourceInsCount(int audioId) const;
    /// What the object of that play id is taken for now, or 0.
    int AudioIdOf(int playId) const;

    void WhenCreated() override;
    void EachFrame() override;

private:
    /// Music or sound effects: the stored switch, and the object under which their players hang.
    struct Group {
        std::string_view key;
        Ref<SceneObject> root = {};
        bool isOn = false;

        void Switch(bool on);
        void Show(bool shown);
    };

    Qelt::AudioObject* FindTaken(int playId) const;
    Qelt::AudioObject* FindLastPlayOf(int audioId) const;
    void DimMusicDuringFanfares();

    Group music_{kMusicKey};
    Group sound_{kSoundKey};
    ClipCache clips_;
    /// By play id. It only grows, so `taken_` may point into it.
    std::deque<Qelt::AudioObject> pool_;
    /// An object that is taken again before a frame has dropped it stands here twice.
    std::vector<Qelt::AudioObject*> taken_;
};
