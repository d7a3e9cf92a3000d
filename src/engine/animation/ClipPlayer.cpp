/*
 * Connects a list of clips to a single `ClipPlayback`, which does the posing and calls the events.
 */
#include "engine/animation/ClipPlayer.h"

#include <algorithm>

REGISTER_TYPE(ClipPlayer);

void ClipPlayer::Describe(Fields& fields) {
    Animated::Describe(fields);
    fields.Field("clips", &ClipPlayer::clips);
    fields.Field("playWhenEnabled", &ClipPlayer::playWhenEnabled);
}

// An empty name matches the first reference that is set. If nothing matches, the current clip goes
// on.
bool ClipPlayer::Play(std::string_view name) {
    const auto clip = std::ranges::find_if(
        clips, [name](const auto& each) { return each && (name.empty() || each->Name() == name); });
    if (clip != clips.end()) playback_.Play(*clip);
    return clip != clips.end();
}

void ClipPlayer::WhenEnabled() {
    Animated::WhenEnabled();
    if (playWhenEnabled && !IsPlaying()) Play();
}

void ClipPlayer::WhenDisabled() {
    Animated::WhenDisabled();
    // The pose comes before `Stop`, which drops the clip.
    if (IsPlaying()) playback_.Clip()->Pose(Owner(), playback_.Clip()->loop ? 0 : playback_.Clip()->length);
    Stop();
}
