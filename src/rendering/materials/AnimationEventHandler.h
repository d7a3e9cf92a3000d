#pragma once

#include "engine/scene/Component.h"

/// Accepts the event "OnAnimationEvent" of animation clips and ignores it. If no component accepts an event, an error
/// is logged.
class AnimationEventHandler final : public Component {
public:
    static void Describe(Fields& fields);

    /// Receives texts separated by "|", and ignores them.
    void OnAnimationEvent(const std::string& str);
};
