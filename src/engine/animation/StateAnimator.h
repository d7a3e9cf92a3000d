#pragma once

#include "engine/animation/Animated.h"
#include "engine/animation/AnimationStates.h"
#include "engine/animation/ClipPlayback.h"

/// Plays named states, one on each layer; later layers pose over earlier ones. Every activation begins in the start
/// states again, in their first pose.
class StateAnimator : public Animated {
public:
    static void Describe(Fields& fields);

    const Ref<AnimationStates>& States() const { return states_; }
    /// Begins in the start states of the new ones.
    void SetStates(Ref<AnimationStates> states);

    /// From time 0, also if it is the current state. An unknown state or layer is logged and changes nothing.
    void Play(const std::string& state, int layer = 0);
    void Restart(int layer = 0) { Play(CurrentState(layer), layer); }
    /// Empty for a layer that is in no state.
    std::string CurrentState(int layer = 0) const;

private:
    struct Playing {
        std::string state;
        ClipPlayback playback;
    };

    const AnimationState* FindState(const std::string& state, int layer) const;
    void PlayStartStates();
    void Advance(float seconds) override;
    void WhenEnabled() override;

    Ref<AnimationStates> states_;
    /// By layer. Entries stay where they are while a clip's event plays another state.
    std::map<int, Playing> playing_;
};
