#pragma once

#include "engine/animation/Animated.h"
#include "engine/animation/AnimationStates.h"
#include "engine/animation/ClipPlayback.h"
#include "engine/maths/Maths.h"

/// Plays named states, one on each layer. Later layers override earlier ones. Whenever the component is enabled, it
/// plays the start states from the beginning.
class StateAnimator : public Animated {
public:
    static void Describe(Fields& fields);

    const Ref<AnimationStates>& States() const { return states_; }
    /// Replaces the states, and plays the start states.
    void SetStates(Ref<AnimationStates> states);
    int LayerCount() const { return states_ ? static_cast<int>(states_->layers.size()) : 0; }
    bool HasState(const std::string& state, int layer = 0) const { return FindState(state, layer) != nullptr; }

    /// Plays the state from the beginning, even if it is the current one. Logs a warning and does nothing if the state
    /// or layer is unknown.
    void Play(const std::string& state, int layer = 0) { CrossFade(state, 0, layer); }
    /// Fades from the current state to `state`. `duration` is a fraction of the length of the current state's clip.
    /// `start` is the position in the new state's clip, in 0..1. The events of the new clip are called from the start
    /// of the fade. If another fade is running, the new fade starts from the more visible of its two states.
    void CrossFade(const std::string& state, float duration, int layer = 0, float start = 0);

    /// Empty if the layer plays no state.
    std::string CurrentState(int layer = 0) const;
    /// The state that the layer is fading to; empty if there is no fade.
    std::string NextState(int layer = 0) const;
    /// The position in the current state's clip, divided by the clip's length. Keeps growing beyond 1.
    float NormalizedTime(int layer = 0) const;

    /// The value of a parameter for `AnimationState::follows`, or 0 if the parameter was never set.
    float Parameter(const std::string& name) const;
    void SetParameter(const std::string& name, float value) { parameters_[name] = value; }

private:
    struct Playing {
        std::string state;
        /// Has no clip if `followsParameters`.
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
    void PlayNextStateIfEnded(const Playing& playing, int layer);
    void Advance(float seconds) override;
    void WhenEnabled() override;

    Ref<AnimationStates> states_;
    /// Not a vector: an event may play a state on a layer that is not in the map yet. Adding this layer must not move
    /// the other layers in memory, because `Advance` is using them.
    std::map<int, Layer> layers_;
    std::map<std::string, float> parameters_;
};
