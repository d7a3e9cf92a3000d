#pragma once

#include "engine/scene/Component.h"

/// Accepts events of animation clips for which the object has no other component, so that they log no errors.
class AnimationEventHandler final : public Component {
public:
    static void Describe(Fields& fields);

    /// Receives texts separated by "|", and ignores them.
    void OnAnimationEvent(const std::string& str);
};
