#pragma once

#include "engine/animation/AnimationClip.h"

/// One clip on its way. Once it has ended it writes nothing more, so its last pose can be changed by others.
class ClipPlayback {
public:
    void Play(Ref<AnimationClip> clip);
    void Stop() { Play(nullptr); }

    bool IsPlaying() const { return clip_ && !ended_; }
    const Ref<AnimationClip>& Clip() const { return clip_; }

    /// Poses `root` that much later and calls the events that were passed. They may play something else.
    void Advance(SceneObject& root, float seconds);

private:
    Ref<AnimationClip> clip_;
    float time_ = 0;
    bool begun_ = false;
    bool ended_ = false;
};
