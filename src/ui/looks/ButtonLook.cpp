/*
 * Turns control states into movement, sprites and transparency. `ShowState` first applies or
 * undoes the disabled look, then either sets the press depth at once or starts `Follow`, which
 * sets it frame by frame along a curve. Both ways end in `SetPressDepth`, which reads
 * `beforeOff_`, so the disabled look must be settled first.
 */
#include "ui/looks/ButtonLook.h"

#include "engine/loop/Time.h"
#include "engine/maths/MathsFields.h"
#include "engine/tasks/Task.h"
#include "engine/ui/graphics/Image.h"

REGISTER_TYPE(ButtonLook);

namespace {

constexpr float kPressSeconds = 0.06f;
constexpr float kReleaseSeconds = 0.16f;
constexpr float kOvershoot = 0.04f;

Curve Press(float from) { return Curve::Linear(0, from, kPressSeconds, 1); }

// Rises past rest to -0.04 after 0.096 s, and settles at 0 after 0.16 s. With a depth of 10, the
// face peaks 0.4 above rest.
Curve Release(float from) { return {{{0, from}, {kReleaseSeconds * 0.6f, -kOvershoot}, {kReleaseSeconds, 0}}}; }

}  // namespace

void ButtonLook::Describe(Fields& fields) {
    fields.Field("face", &ButtonLook::face_);
    fields.Field("depth", &ButtonLook::depth_);
    fields.Field("lip", &ButtonLook::lip_);
    fields.Field("shadow", &ButtonLook::shadow_);
    fields.Field("label", &ButtonLook::label_);
    fields.Field("offFace", &ButtonLook::offFace_);
    fields.Field("beforeOff", &ButtonLook::beforeOff_);
    fields.Field("sunk", &ButtonLook::sunk_);
}

void ButtonLook::Colours::Describe(Fields& fields) {
    fields.Field("face", &Colours::face);
    fields.Field("label", &Colours::label);
}

void ButtonLook::ShowState(ControlState state, bool atOnce) {
    if (!face_) return;
    SetOffLook(state == ControlState::Off);
    // Two running motions would both move the face.
    StopAllTasks();
    const bool pressed = state == ControlState::Pressed;
    if (atOnce || (!pressed && sunk_ == 0)) return SetPressDepth(pressed ? 1 : 0);
    StartTask(Follow(pressed ? Press(sunk_) : Release(sunk_)));
}

void ButtonLook::SetOffLook(bool off) {
    if (!offFace_ || off == beforeOff_.has_value()) return;
    // Copied before the reset below, which destroys the saved colours.
    const Colours wanted = off ? Colours{offFace_, Color::White()} : *beforeOff_;
    beforeOff_.reset();
    if (off) beforeOff_ = Colours{face_->GetSprite(), label_ ? label_->GetColor() : Color()};
    face_->SetSprite(wanted.face);
    if (label_) label_->SetColor(wanted.label);
    if (lip_) lip_->SetDrawAlpha(off ? 0 : 1);
}

Task ButtonLook::Follow(Curve motion) {
    for (float time = 0; time < motion.EndTime(); time += Time::UnscaledDelta()) {
        SetPressDepth(motion.Evaluate(time));
        co_await Wait::NextFrame();
    }
    // Frames rarely hit the end time exactly. This step makes `sunk_` exactly 0 or 1, and
    // `ShowState` compares it with 0.
    SetPressDepth(motion.Evaluate(motion.EndTime()));
}

void ButtonLook::SetPressDepth(float sunk) {
    // Comes before the early return, because the shadow also changes when a resting button is
    // disabled or enabled.
    if (shadow_) shadow_->SetDrawAlpha(beforeOff_ ? 0 : Maths::Clamp01(1 - sunk));
    if (sunk == sunk_) return;
    // A relative step keeps each sibling's own offset. From 0 to 1 with a depth of 10, y changes
    // by -10.
    const Vector2 step{0, (sunk_ - sunk) * depth_};
    sunk_ = sunk;
    for (int index = face_->Owner().SiblingIndex(); index < Owner().ChildCount(); ++index) {
        const Ref<UiRect> rect = Owner().Child(index).GetComponent<UiRect>();
        if (rect) rect->SetAnchoredPosition(rect->AnchoredPosition() + step);
    }
}
