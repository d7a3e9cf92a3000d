/*
 * Moves a position through one clip, poses the object there and calls the events that were passed
 * on the way. `Play` resets all state, and each `Advance` continues from where the one before
 * stopped. The total elapsed time is counted separately from the position, which wraps or stops at
 * the clip's end.
 */
#include "engine/animation/ClipPlayback.h"

#include "base/Format.h"
#include "base/Log.h"
#include "engine/scene/SceneObject.h"

namespace {

void CallOperations(const AnimationEvent& event, SceneObject& root) {
    bool hasOperation = false;
    for (const Ref<Component>& component : root.GetComponents<Component>()) {
        hasOperation |= component && component->CallOperation(event.operation, event.argument);
    }
    if (!hasOperation) Log::Error(Format("{0}: no component has the operation \"{1}\"", root.Path(), event.operation));
}

}  // namespace

void ClipPlayback::Play(Ref<AnimationClip> clip, float normalizedStart) {
    *this = {};
    clip_ = clip;
    if (!(normalizedStart > 0)) return;
    begun_ = true;
    elapsed_ = static_cast<double>(normalizedStart) * Length();
    if (clip) time_ = clip->length * (clip->loop ? Maths::Repeat(normalizedStart, 1) : std::min(normalizedStart, 1.0f));
}

void ClipPlayback::Advance(SceneObject& root, float seconds, Step step) {
    elapsed_ += seconds;
    if (!IsPlaying()) return;
    const AnimationClip& clip = *clip_;
    // In the first step, minus infinity includes events at time 0, which a comparison with `time_`
    // would miss.
    const float before = std::exchange(begun_, true) ? time_ : -Maths::kInfinity;
    const float after = time_ + seconds;
    const bool wraps = clip.loop && after >= clip.length;
    const float now = wraps ? Maths::Repeat(after, clip.length) : std::min(after, clip.length);
    // The new position is stored before any event is called. An event that calls `Play` would
    // otherwise have its fresh state overwritten.
    time_ = now;
    ended_ = !clip.loop && after >= clip.length;

    if (step == Step::TimeOnly) return;
    if (step == Step::PoseAndEvents) clip.Pose(root, now);
    for (const AnimationEvent& event : clip.events) {
        // With length 1, position 0.9 and a step of 0.2, `after` is 1.1 and `now` is 0.1. The
        // first condition finds events in 0.9..1.1, the second those up to 0.1 in the new round.
        if ((event.time > before && event.time <= after) || (wraps && event.time <= now)) CallOperations(event, root);
    }
}
