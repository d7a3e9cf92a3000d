#pragma once

#include "engine/animation/Animated.h"
#include "engine/animation/ClipPlayback.h"

/// Plays one clip at a time, selected by its file name. The first clip is the default. If the component is disabled
/// during a clip, the object gets the clip's last pose, or the first pose of a looping clip.
class ClipPlayer : public Animated {
public:
    static void Describe(Fields& fields);

    std::vector<Ref<AnimationClip>> clips;
    /// Plays the default clip when the component is enabled, unless `Play` has already started a clip.
    bool playWhenEnabled = true;

    /// Plays a clip from the start, or the default clip if `name` is empty. Returns false if there is no such clip.
    bool Play(std::string_view name = {});
    void Stop() { playback_.Stop(); }
    bool IsPlaying() const { return playback_.IsPlaying(); }
    bool IsPlaying(std::string_view name) const { return IsPlaying() && playback_.Clip()->Name() == name; }

private:
    void Advance(float seconds) override { playback_.Advance(Owner(), seconds); }
    void WhenEnabled() override;
    void WhenDisabled() override;

    ClipPlayback playback_;
};
