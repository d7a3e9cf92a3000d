#pragma once

#include "engine/scene/Component.h"

/// Ignores the event "OnAnimationEvent" of animation clips. If no component accepted the event, an error would be
/// logged.
class AnimationEventHandler final : public Component {
public:
    static void Describe(Fields& fields);

    void OnAnimationEvent(const std::string& str);
};
