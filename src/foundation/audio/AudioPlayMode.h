#pragma once

namespace Qelt {

/// What to do if the sound is already playing: play it twice, do nothing, or restart it.
enum class AudioPlayMode { Normal, Unique, Preemptive };

inline constexpr int kNoPlayId = -1;

}  // namespace Qelt
