#pragma once

#include "base/SharedBytes.h"
#include "engine/audio/Playback.h"

/// The sound device. Opening it and all decoding happen on a thread of its own, so no call here waits for either.
/// While it is closed, or when the machine has none, sounds simply go unheard. Call it from the main thread.
class Speakers {
public:
    using VoiceId = int;

    static void Open();
    /// Ends all sounds and waits for the thread.
    static void Close();

    /// `file` is Ogg Vorbis. The id is never 0 and never given twice; one whose sound is over is ignored.
    static VoiceId Play(SharedBytes file, const Playback& playback, double startSeconds = 0);
    static void Adjust(VoiceId voice, const Playback& playback);
    static void Stop(VoiceId voice);
};
