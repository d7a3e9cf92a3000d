#include "engine/animation/ClipPlayback.h"

#include "base/Format.h"
#include "base/Log.h"
#include "engine/scene/SceneObject.h"

namespace {

void Raise(const AnimationEvent& event, SceneObject& root) {
    bool heard = false;
    for (const Ref<Component>& component : root.GetComponents<Component>()) {
        heard |= component && component->CallOperation(event.operation, event.argument);
    }
    if (!heard) Log::Error(Format("{0}: no component has the operation \"{1}\"", root.Path(), event.operation));
}

}  // namespace

void ClipPlayback::Play(Ref<AnimationClip> clip) {
    *this = {};
    clip_ = clip;
}

void ClipPlayback::Advance(SceneObject& root, float seconds) {
    if (!IsPlaying()) return;
    const AnimationClip& clip = *clip_;
    const float before = std::exchange(begun_, true) ? time_ : -Maths::kInfinity;
    const float after = time_ + seconds;
    const bool wraps = clip.loop && after >= clip.length;
    const float now = wraps ? Maths::Repeat(after, clip.length) : std::min(after, clip.length);
    time_ = now;
    ended_ = !clip.loop && after >= clip.length;

    clip.Pose(root, now);
    for (const AnimationEvent& event : clip.events) {
        if ((event.time > before && event.time <= after) || (wraps && event.time <= now)) Raise(event, root);
    }
}
