/*
 * Lets an animation clip trigger game events: the clip calls the described operation with an enum
 * value, which is translated to an event type of the bus.
 */
#include "app/components/AnimationEventTrigger.h"

#include "net/events/EventMgr.h"

namespace Wn3 {

REGISTER_TYPE(AnimationEventTrigger);

void AnimationEventTrigger::Describe(Fields& fields) {
    fields.Operation("AnimationEventEmmit", &AnimationEventTrigger::AnimationEventEmmit);
}

void AnimationEventTrigger::AnimationEventEmmit(AnimationEventType type) {
    // There is no default case, so a number outside the enum fires nothing.
    switch (type) {
        case AnimationEventType::BeginShowReward: return EventMgr::FireEvent(TEventType::BeginShowRewards);
        case AnimationEventType::ShowNextReward: return EventMgr::FireEvent(TEventType::ShowNextReward);
        case AnimationEventType::FTEHordeChooseBGSwitchEnd:
            return EventMgr::FireEvent(TEventType::FTEHordeChooseBGSwitchEnd);
    }
}

}  // namespace Wn3
