/*
 * Offers a handler under the event's name, so that the event finds a receiver; the split text is
 * discarded.
 */
#include "rendering/materials/AnimationEventHandler.h"

#include "base/Strings.h"

REGISTER_TYPE(AnimationEventHandler);

void AnimationEventHandler::Describe(Fields& fields) {
    fields.Operation("OnAnimationEvent", &AnimationEventHandler::OnAnimationEvent);
}

void AnimationEventHandler::OnAnimationEvent(const std::string& str) { std::ignore = Strings::Split(str, '|'); }
