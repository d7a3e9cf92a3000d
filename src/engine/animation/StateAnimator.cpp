/*
 * Runs one small state machine per layer. `CrossFade` is the way into a state: it either replaces
 * the layer's current state or stores a fade next to it. `Advance` then moves every layer on,
 * poses the object and, when a clip has ended, plays the state that follows it. Events run in the
 * middle of a step and may play states themselves, so the code after them looks at the layer again
 * instead of relying on what it saw before.
 */
#include "engine/animation/StateAnimator.h"

#include "base/Format.h"
#include "base/Log.h"
#include "engine/scene/SceneObject.h"

REGISTER_TYPE(StateAnimator);

void StateAnimator::Describe(Fields& fields) {
    Animated::Describe(fields);
    fields.Field("states", &StateAnimator::states_);
}

void StateAnimator::SetStates(Ref<AnimationStates> states) {
    states_ = states;
    PlayStartStates();
}

void StateAnimator::CrossFade(const std::string& state, float duration, int layer, float start) {
    const AnimationState* found = FindState(state, layer);
    if (!found)
        return Log::Warning(Format("{0}: no animation state \"{1}\" on layer {2}", Owner().Path(), state, layer));
    // The name is copied into `next` before the layer is changed. A state that follows parameters
    // gets no clip here, because `MomentOf` finds the clip and its time in each step.
    Playing next{state, {}, !found->follows.empty()};
    next.playback.Play(next.followsParameters ? nullptr : found->clip, start);

    auto& [current, fade] = layers_[layer];
    // A fade that is at least half done counts as finished, so the new fade starts from its
    // target.
    if (fade && fade->Share() >= 0.5f) current = fade->next;
    // A duration of 0.25 and a current clip of 2 seconds give a fade of 0.5 seconds. Without a
    // clip, `Length` is 1 and the duration is in seconds. The check for more than 0 also keeps
    // `Fade::Share` from dividing by zero.
    if (const float seconds = duration * current.playback.Length(); seconds > 0 && !current.state.empty()) {
        fade = Fade{std::move(next), seconds};
    } else {
        current = std::move(next);
        fade.reset();
    }
}

std::string StateAnimator::CurrentState(int layer) const { return LayerAt(layer).current.state; }

std::string StateAnimator::NextState(int layer) const {
    const std::optional<Fade>& fade = LayerAt(layer).fade;
    return fade ? fade->next.state : "";
}

float StateAnimator::NormalizedTime(int layer) const { return LayerAt(layer).current.playback.NormalizedTime(); }

float StateAnimator::Parameter(const std::string& name) const {
    const auto found = parameters_.find(name);
    return found == parameters_.end() ? 0 : found->second;
}

const AnimationState* StateAnimator::FindState(const std::string& state, int layer) const {
    if (layer < 0 || layer >= LayerCount()) return nullptr;
    const auto& states = states_->layers[layer].states;
    const auto found = states.find(state);
    return found == states.end() ? nullptr : &found->second;
}

// Layers that never played a state share one empty layer, so that the getters need not add entries
// to the map.
const StateAnimator::Layer& StateAnimator::LayerAt(int layer) const {
    static const Layer inNoState;
    const auto found = layers_.find(layer);
    return found == layers_.end() ? inNoState : found->second;
}

ClipMoment StateAnimator::MomentOf(const Playing& playing, int layer) const {
    const AnimationState* state = playing.followsParameters ? FindState(playing.state, layer) : nullptr;
    if (!state) return playing.playback.Moment();
    const float first = Parameter(state->follows.at(0));
    if (state->follows.size() == 1) return {state->clip, first};
    // With x = -1 and z = 0, `atan2` gives -90 degrees, which `Repeat` turns into 270.
    const float heading = std::atan2(first, Parameter(state->follows[1])) * Maths::kRadiansToDegrees;
    return {state->clip, Maths::Repeat(heading, 360)};
}

void StateAnimator::PlayStartStates() {
    // Entries are emptied, not erased, because an event may replace the states while `Advance`
    // walks through the map.
    for (auto& [index, layer] : layers_) layer = {};
    for (int layer = 0; layer < LayerCount(); ++layer) {
        if (const std::string& start = states_->layers[layer].start; !start.empty()) Play(start, layer);
    }
}

void StateAnimator::Advance(float seconds) {
    // The map is sorted by index, which lets later layers override earlier ones. A higher layer
    // that an event adds is still reached in the same step.
    for (auto& [index, layer] : layers_) {
        if (layer.fade)
            AdvanceFade(layer, index, seconds);
        else
            AdvanceState(layer.current, index, seconds);
    }
}

void StateAnimator::AdvanceState(Playing& playing, int layer, float seconds) {
    // Read before the step, because the clip can end during it. A clip that had already ended does
    // not trigger its next state again.
    const bool wasPlaying = playing.playback.IsPlaying();
    playing.playback.Advance(Owner(), seconds);
    if (wasPlaying) {
        PlayNextStateIfEnded(playing, layer);
    } else if (playing.followsParameters) {
        if (const auto [clip, time] = MomentOf(playing, layer); clip) clip->Pose(Owner(), time);
    }
}

void StateAnimator::AdvanceFade(Layer& fading, int layer, float seconds) {
    auto& [current, fade] = fading;
    fade->elapsed += seconds;
    // The outgoing state only keeps its time, and the incoming one only calls events. The object
    // is posed once, by the blend below.
    current.playback.Advance(Owner(), seconds, ClipPlayback::Step::TimeOnly);
    fade->next.playback.Advance(Owner(), seconds, ClipPlayback::Step::EventsOnly);
    // Events and callbacks can play another state, which can end the fade. Therefore, check `fade` before and after
    // `PoseBetween`.
    if (fade) AnimationClip::PoseBetween(Owner(), MomentOf(current, layer), MomentOf(fade->next, layer), fade->Share());
    if (!fade || fade->Share() < 1) return;
    current = std::move(fade->next);
    fade.reset();
    // The new clip may have ended during the fade, when its next state was held back. The fade
    // must be reset first, or this call would return at once.
    PlayNextStateIfEnded(current, layer);
}

void StateAnimator::PlayNextStateIfEnded(const Playing& playing, int layer) {
    if (!playing.playback.HasEnded() || LayerAt(layer).fade) return;
    const AnimationState* state = FindState(playing.state, layer);
    if (state && !state->next.empty()) Play(state->next, layer);
}

void StateAnimator::WhenEnabled() {
    Animated::WhenEnabled();
    PlayStartStates();
    ApplyNow();
}
