/*
 * Compares the toggle with the drawn state late in each frame, and slides the knob and fades the
 * track until they agree.
 */
#include "ui/looks/SwitchLook.h"

#include "engine/loop/Time.h"

REGISTER_TYPE(SwitchLook);

namespace {

constexpr float kSlideSeconds = 0.12f;

}  // namespace

void SwitchLook::Describe(Fields& fields) {
    fields.Field("knob", &SwitchLook::knob_);
    fields.Field("onTrack", &SwitchLook::onTrack_);
    fields.Field("travel", &SwitchLook::travel_);
}

void SwitchLook::WhenEnabled() {
    toggle_ = Owner().GetComponent<Toggle>();
    shown_.reset();
}

void SwitchLook::LateInFrame() {
    if (!toggle_ || !knob_ || !onTrack_) return;
    const float goal = toggle_->IsOn() ? 1 : 0;
    if (shown_ == goal) return;
    // After a reset this starts at the goal, so the first drawing jumps there. With a travel of
    // 40, x runs from -20 to 20.
    shown_ = Maths::MoveTowards(shown_.value_or(goal), goal, Time::UnscaledDelta() / kSlideSeconds);
    knob_->SetAnchoredPosition({Maths::SmoothStep(-travel_ / 2, travel_ / 2, *shown_), knob_->AnchoredPosition().y});
    onTrack_->SetDrawAlpha(*shown_);
}
