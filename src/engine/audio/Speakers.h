#pragma once

#include "base/SharedBytes.h"
#include "engine/audio/Playback.h"

/// The sound device. A separate thread opens the device and decodes the sounds, so `Open` and `Play` do not block. Does
/// nothing if the device is closed or missing. Main thread only.
class Speakers {
public:
    using VoiceId = int;

    static void Open();
    /// Stops all sounds and waits for the thread.
    static void Close();

    /// Plays an Ogg Vorbis file. Ids are never 0 and never reused; the other calls ignore the ids of finished sounds.
    static VoiceId Play(SharedBytes file, const Playback& playback, double startSeconds = 0);
    static void Adjust(VoiceId voice, const Playback& playback);
    static void Stop(VoiceId voice);
};
