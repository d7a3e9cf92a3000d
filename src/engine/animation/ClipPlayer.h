#pragma once

#include "engine/animation/Animated.h"
#include "engine/animation/ClipPlayback.h"

/// Plays one of its clips at a time, chosen by the name of its file. The first is the default. A clip that is cut off
/// by switching the object off leaves its last pose behind, and a loop its first.
class ClipPlayer : public Animated {
public:
    static void Describe(Fields& fields);

    std::vector<Ref<AnimationClip>> clips;
    /// Starts the default clip at every activation.
    bool playWhenEnabled = true;

    /// From the beginning; without a name, the default clip. False when there is no such clip.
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
