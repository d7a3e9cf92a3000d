#pragma once

#include "engine/animation/Animated.h"
#include "engine/animation/AnimationStates.h"
#include "engine/animation/ClipPlayback.h"
#include "engine/maths/Maths.h"

/// Plays named states, one on each layer; later layers pose over earlier ones. Every activation begins in the start
/// states again, in their first pose.
class StateAnimator : public Animated {
public:
    static void Describe(Fields& fields);

    const Ref<AnimationStates>& States() const { return states_; }
    /// Begins in the start states of `states`.
    void SetStates(Ref<AnimationStates> states);
    int LayerCount() const { return states_ ? static_cast<int>(states_->layers.size()) : 0; }
    bool HasState(const std::string& state, int layer = 0) const { return FindState(state, layer) != nullptr; }

    /// From time 0, also if it is the current state. An unknown state or layer is logged and changes nothing.
    void Play(const std::string& state, int layer = 0) { CrossFade(state, 0, layer); }
    void Restart(int layer = 0) { Play(CurrentState(layer), layer); }
    /// Blends into the state, which is the next one until the fade is over and calls its events from the start.
    /// `duration` counts in lengths of the current state, `start` in those of the new one. A fade that is under way
    /// gives up the state that shows less.
    void CrossFade(const std::string& state, float duration, int layer = 0, float start = 0);

    /// Empty for a layer that is in no state.
    std::string CurrentState(int layer = 0) const;
    /// The state that the layer is fading to; empty if it is not fading.
    std::string NextState(int layer = 0) const;
    /// Of the current state, in lengths of its clip. It goes on past 1.
    float NormalizedTime(int layer = 0) const;

    /// The numbers that states follow. One that was never set is 0.
    float Parameter(const std::string& name) const;
    void SetParameter(const std::string& name, float value) { parameters_[name] = value; }

private:
    struct Playing {
        std::string state;
        /// It has no clip while the state follows parameters.
        ClipPlayback playback;
        bool followsParameters = false;
    };

    struct Fade {
        Playing next;
        float seconds = 0;
        float elapsed = 0;

        float Share() const { return Maths::Clamp01(elapsed / seconds); }
    };

    struct Layer {
        Playing current;
        std::optional<Fade> fade;
    };

    const AnimationState* FindState(const std::string& state, int layer) const;
    const Layer& LayerAt(int layer) const;
    ClipMoment MomentOf(const Playing& playing, int layer) const;
    void PlayStartStates();
    void AdvanceState(Playing& playing, int layer, float seconds);
    void AdvanceFade(Layer& fading, int layer, float seconds);
    void PlayFollowerIfEnded(const Playing& playing, int layer);
    void Advance(float seconds) override;
    void WhenEnabled() override;

    Ref<AnimationStates> states_;
    /// Entries stay where they are while a clip's event plays another state.
    std::map<int, Layer> layers_;
    std::map<std::string, float> parameters_;
};
