#pragma once

#include "engine/animation/AnimationClip.h"

struct AnimationState {
    /// Without one the state leaves everything as it is.
    Ref<AnimationClip> clip;
    /// The state that follows when the clip has ended; without one, the last pose stays.
    std::string next;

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

    std::vector<AnimationLayer> layers;
};
