#pragma once

#include "engine/animation/AnimationClip.h"

/// One clip on its way. Once it has ended it writes nothing more, so its last pose can be changed by others.
class ClipPlayback {
public:
    /// What a step does besides letting the time pass.
    enum class Step { PosesAndCalls, OnlyCalls, Silent };

    /// Events before the start are not called.
    void Play(Ref<AnimationClip> clip, float normalizedStart = 0);
    void Stop() { Play(nullptr); }

    bool IsPlaying() const { return clip_ && !ended_; }
    bool HasEnded() const { return ended_; }
    const Ref<AnimationClip>& Clip() const { return clip_; }
    ClipMoment Moment() const { return {clip_, time_}; }
    /// A second stands in where there is no clip, or one without length.
    float Length() const { return clip_ && clip_->length > 0 ? clip_->length : 1; }
    /// The time in lengths of the clip. It goes on past 1, whether the clip loops or has ended.
    float NormalizedTime() const { return static_cast<float>(elapsed_ / Length()); }

    /// Lets `seconds` pass: poses `root` and calls the events on the way, which may play something else.
    void Advance(SceneObject& root, float seconds, Step step = Step::PosesAndCalls);

private:
    Ref<AnimationClip> clip_;
    /// Within the clip.
    float time_ = 0;
    double elapsed_ = 0;
    bool begun_ = false;
    bool ended_ = false;
};
