#pragma once

#include "engine/animation/AnimationClip.h"

struct AnimationState {
    /// Without one the state leaves everything as it is.
    Ref<AnimationClip> clip;
    /// The state that follows when the clip has ended; without one, the last pose stays.
    std::string next;
    /// Parameters of the animator that choose the moment of the clip in place of the clock. The value of one is the
    /// time. Two are x and z of a direction, and the time is its heading: 0 to 360, from z towards x.
    std::vector<std::string> follows;

    static void Describe(Fields& fields);
};

/// States of which one is played at a time.
struct AnimationLayer {
    std::string start;
    std::map<std::string, AnimationState> states;

    static void Describe(Fields& fields);
};

/// What a `StateAnimator` can play, in a file that ends in ".states" or ".controller":
///     {"layers": [{"start": "open", "states": {"open": {"clip": "Assets/Open.clip", "next": "idle"}, "idle": {}}}]}
class AnimationStates : public Asset {
public:
    static void Describe(Fields& fields);

    /// Layer by layer, in the order of the states' names. A clip that several states play comes several times.
    std::vector<std::string> ClipNames() const;

    std::vector<AnimationLayer> layers;
};
