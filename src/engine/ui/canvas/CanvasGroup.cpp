/*
 * Combines the settings of the enabled groups on the way from an object to the root. A new alpha
 * makes the canvas redraw, and a new `interactable_` refreshes the controls below.
 */
#include "engine/ui/canvas/CanvasGroup.h"

#include "base/SetIfNew.h"
#include "engine/ui/canvas/Canvas.h"
#include "engine/ui/controls/Selectable.h"

REGISTER_TYPE(CanvasGroup);

void CanvasGroup::Describe(Fields& fields) {
    UiComponent::Describe(fields);
    fields.Field("alpha", &CanvasGroup::alpha_);
    fields.Field("interactable", &CanvasGroup::interactable_);
    fields.Field("takesHits", &CanvasGroup::takesHits);
}

// Two nested groups with alpha 0.5 give 0.25. For the two flags, a single false is enough.
CanvasGroup::Effect CanvasGroup::EffectAt(Ref<SceneObject> object) {
    Effect effect;
    for (; object; object = object->Parent()) {
        const CanvasGroup* group = FindEnabled<CanvasGroup>(*object);
        if (!group) continue;
        effect.alpha *= group->alpha_;
        effect.interactable &= group->interactable_;
        effect.takesHits &= group->takesHits;
    }
    return effect;
}

void CanvasGroup::SetAlpha(float alpha) {
    alpha = Maths::Clamp01(alpha);
    if (SetIfNew(alpha_, alpha)) Canvas::MarkChanged(Owner());
}

void CanvasGroup::SetInteractable(bool interactable) {
    if (SetIfNew(interactable_, interactable)) NotifyControls();
}

void CanvasGroup::WhenEnabled() {
    // A group that leaves controls usable has no influence on their state, so switching it on or
    // off needs no refresh.
    if (!interactable_) NotifyControls();
}

void CanvasGroup::WhenDisabled() {
    if (!interactable_) NotifyControls();
}

void CanvasGroup::NotifyControls() {
    for (const Ref<Selectable>& control : Owner().GetComponentsBelow<Selectable>(Among::Active)) {
        if (control) control->RefreshState();
    }
}
