#pragma once

#include <deque>
#include <vector>

#include "foundation/audio/AudioObject.h"
#include "foundation/audio/AudioPlayMode.h"
#include "foundation/audio/ClipCache.h"
#include "foundation/audio/GameAudioID.h"

/// Plays the game's music and sound effects. An audio id is the id of a row in the audio table. A play id is the number
/// of the pooled object that plays the sound.
class AudioMgr final : public Component {
public:
    // The keys of the player's choices in `GamePlayerPrefs`: whether music and sound effects are on.

    static constexpr std::string_view kMusicKey = "Music_Pre_Key";
    static constexpr std::string_view kSoundKey = "Sfx_Pre_Key";

    /// Creates the manager on a new object that survives scene loads. Destroys the previous manager and its sounds.
    static void Initialize(const std::string& name);
    static Ref<AudioMgr> Instance();
    static bool IsBgMusic(int audioId);

    bool IsPlayMusic() const { return music_.isOn; }
    bool IsPlaySound() const { return sound_.isOn; }
    void SetIsPlayMusic(bool isOn) { music_.Switch(isOn); }
    void SetIsPlaySound(bool isOn) { sound_.Switch(isOn); }
    /// Loads from `GamePlayerPrefs` whether music and sound effects are on. At the first start both are on.
    void InitPlayFlag();

    // The following two functions switch the music or the sound effects on or off. Switching off also stops the music
    // or the sound effects that are playing.

    void ShowMusicAll(bool isShow) { music_.Show(isShow); }
    void ShowSoundAll(bool isShow) { sound_.Show(isShow); }

    /// Returns a play id even if nothing is heard because music or sound effects are switched off.
    int Play(int audioId);
    /// Returns `kNoPlayId` if music is switched off.
    int PlayMusic(int audioId);
    /// Returns `kNoPlayId` if sound effects are switched off.
    int PlaySound(int audioId);
    /// Ignores `mode`. If `isPreload` is true, does not check whether the music or the sound effects are switched on.
    int PlayAduio(int audioId, const std::string& assetPath, float time, float volume, float speed,
                  Qelt::AudioPlayMode mode, bool is3DAudio, bool isLoop, bool isPreload);
    /// Ignores `parent`: all music has one common parent, and all sound effects have another.
    int PlayNormal(int audioId, const std::string& assetPath, float time, float volume, float speed, bool is3DAudio,
                   Ref<SceneObject> parent, bool isLoop, bool isPreload);
    /// Returns an audio object that is not playing, or adds a new object to the pool.
    Qelt::AudioObject& TryGetAudioObject(int audioId, bool isMusic);
    /// Loads all clips of the audio table. No sound is heard.
    void PreLoadAudio();

    /// Stops the sound that was last started with this audio id, unless its audio object is playing another sound by
    /// now.
    void Stop(int audioId);
    void StopIns(int playId);
    void StopAll();
    /// Pauses the sound. The next `EachFrame` stops it, so it cannot be resumed.
    void Pause(int audioId);
    void PauseIns(int playId);
    int GetPlayingSourceInsCount(int audioId) const;
    /// The audio id of the object with this play id, or 0 if the object is not in use.
    int AudioIdOf(int playId) const;

    void WhenCreated() override;
    void EachFrame() override;

private:
    /// The music or the sound effects: the stored switch and the parent of their audio objects.
    struct Group {
        std::string_view key;
        Ref<SceneObject> root = {};
        bool isOn = false;

        void Switch(bool on);
        void Show(bool shown);
    };

    Qelt::AudioObject* FindInUse(int playId) const;
    Qelt::AudioObject* FindLastPlayOf(int audioId) const;
    void DimMusicDuringFanfares();

    Group music_{kMusicKey};
    Group sound_{kSoundKey};
    ClipCache clips_;
    /// Indexed by play id. Never shrinks, so `inUse_` may point into it.
    std::deque<Qelt::AudioObject> pool_;
    /// The objects in use. Contains an object twice if it is reused before `EachFrame` has removed it.
    std::vector<Qelt::AudioObject*> inUse_;
};
