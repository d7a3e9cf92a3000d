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

void StateAnimator::Play(const std::string& state, int layer) {
    const AnimationState* found = FindState(state, layer);
    if (!found)
        return Log::Warning(Format("{0}: no animation state \"{1}\" on layer {2}", Owner().Path(), state, layer));
    playing_[layer].state = state;
    playing_[layer].playback.Play(found->clip);
}

std::string StateAnimator::CurrentState(int layer) const {
    const auto playing = playing_.find(layer);
    return playing == playing_.end() ? "" : playing->second.state;
}

const AnimationState* StateAnimator::FindState(const std::string& state, int layer) const {
    if (!states_ || layer < 0 || layer >= std::ssize(states_->layers)) return nullptr;
    const auto& states = states_->layers[layer].states;
    const auto found = states.find(state);
    return found == states.end() ? nullptr : &found->second;
}

void StateAnimator::PlayStartStates() {
    for (auto& [layer, playing] : playing_) playing = {};
    for (int layer = 0; states_ && layer < std::ssize(states_->layers); ++layer) {
        if (const std::string& start = states_->layers[layer].start; !start.empty()) Play(start, layer);
    }
}

void StateAnimator::Advance(float seconds) {
    for (auto& [layer, playing] : playing_) {
        if (!playing.playback.IsPlaying()) continue;
        playing.playback.Advance(Owner(), seconds);
        const AnimationState* state = FindState(playing.state, layer);
        if (!playing.playback.IsPlaying() && state && !state->next.empty()) Play(state->next, layer);
    }
}

void StateAnimator::WhenEnabled() {
    Animated::WhenEnabled();
    PlayStartStates();
    ApplyNow();
}
