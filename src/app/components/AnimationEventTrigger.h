#pragma once

#include "engine/scene/Component.h"

namespace Wn3 {

DESCRIBED_ENUM(AnimationEventType, BeginShowReward, ShowNextReward, FTEHordeChooseBGSwitchEnd);

/// Fires the events of an animation clip on the event bus.
class AnimationEventTrigger final : public Component {
public:
    static void Describe(Fields& fields);

    void AnimationEventEmmit(AnimationEventType type);
};

}  // namespace Wn3
