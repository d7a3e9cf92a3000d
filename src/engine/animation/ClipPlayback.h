#pragma once

#include "engine/animation/AnimationClip.h"

/// Plays one clip. After the end it no longer changes the animated object.
class ClipPlayback {
public:
    /// `EventsOnly` does not pose the object, `TimeOnly` does not call events either.
    enum class Step { PoseAndEvents, EventsOnly, TimeOnly };

    /// `normalizedStart` is the start position, divided by the clip's length. If it is above 0, the events up to this
    /// position are skipped.
    void Play(Ref<AnimationClip> clip, float normalizedStart = 0);
    void Stop() { Play(nullptr); }

    bool IsPlaying() const { return clip_ && !ended_; }
    bool HasEnded() const { return ended_; }
    const Ref<AnimationClip>& Clip() const { return clip_; }
    ClipMoment Moment() const { return {clip_, time_}; }
    /// The clip's length in seconds, or 1 if there is no clip or its length is 0.
    float Length() const { return clip_ && clip_->length > 0 ? clip_->length : 1; }
    /// The playback position, divided by the clip's length. Keeps growing beyond 1, even after the clip has ended.
    float NormalizedTime() const { return static_cast<float>(elapsed_ / Length()); }

    /// Advances by `seconds`, poses `root` and calls the events that are due. An event may start another clip.
    void Advance(SceneObject& root, float seconds, Step step = Step::PoseAndEvents);

private:
    Ref<AnimationClip> clip_;
    /// The position in the clip, in seconds.
    float time_ = 0;
    double elapsed_ = 0;
    bool begun_ = false;
    bool ended_ = false;
};
