#pragma once

#include "engine/animation/AnimationClip.h"

struct AnimationState {
    /// If empty, the state changes nothing.
    Ref<AnimationClip> clip;
    /// The state to play after the clip has ended. If empty, the last pose stays.
    std::string next;
    /// The names of animator parameters that set the time in the clip. Without names, the clip plays normally. With one
    /// name, the parameter is the time in seconds. With two names, the parameters are the x and z of a direction, and
    /// the angle of the direction in degrees is used as the time in seconds. The angle is in 0..360, measured from z
    /// towards x.
    std::vector<std::string> follows;

    static void Describe(Fields& fields);
};

/// A group of states, of which at most one is the current state. All layers play at the same time.
struct AnimationLayer {
    std::string start;
    std::map<std::string, AnimationState> states;

    static void Describe(Fields& fields);
};

/// The states of a `StateAnimator`, loaded from a ".states" or ".controller" file:
///
///     {"layers": [{"start": "open", "states": {"open": {"clip": "Assets/Open.clip", "next": "idle"}, "idle": {}}}]}
class AnimationStates : public Asset {
public:
    static void Describe(Fields& fields);

    /// The names of all clips, sorted by layer and state. May contain duplicates.
    std::vector<std::string> ClipNames() const;

    std::vector<AnimationLayer> layers;
};
