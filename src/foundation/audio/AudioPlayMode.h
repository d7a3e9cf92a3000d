#pragma once

namespace Qelt {

/// What a play does when its sound is playing already: sound beside it, leave it alone, or start it again.
enum class AudioPlayMode { Normal, Unique, Preemptive };

/// What the audio managers answer in place of a play id when nothing is played.
inline constexpr int kNoPlayId = -1;

}  // namespace Qelt
