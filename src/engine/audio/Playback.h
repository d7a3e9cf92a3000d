#pragma once

/// The parameters of a sound that can change while it plays.
struct Playback {
    float gain = 1;
    float pitch = 1;
    bool loops = false;
    bool paused = false;

    bool operator==(const Playback&) const = default;
};
