#pragma once

#include "engine/scene/Component.h"

/// Takes the events of clips that nothing else on the object answers.
class AnimationEventHandler final : public Component {
public:
    static void Describe(Fields& fields);

    /// The text's parts are separated by "|". None of them has a meaning, so nothing follows.
    void OnAnimationEvent(const std::string& str);
};
