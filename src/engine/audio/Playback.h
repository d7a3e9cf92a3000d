#pragma once

/// All that may change while a sound plays.
struct Playback {
    float gain = 1;
    float pitch = 1;
    bool loops = false;
    bool paused = false;

    bool operator==(const Playback&) const = default;
};
