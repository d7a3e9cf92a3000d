/*
 * Builds the animations of numbers, popups, buttons and toasts from small steps. The helpers at
 * the top each create one step, `InTurn` chains steps into a sequence, and `Forever` repeats such
 * a sequence without end.
 */
#include "ui/actions/UIActionCreator.h"

#include "foundation/config/CTypeName.h"
#include "ui/actions/FadeActions.h"
#include "ui/actions/TrackAction.h"
#include "ui/actions/TransformActions.h"

namespace Qelt {
namespace {

constexpr float kToastHoldSeconds = 3;

UIActionPtr Scaling(Vector3 scale, float time) { return std::make_shared<ScaleTo>(scale, time); }
UIActionPtr Turning(float degrees, float time) { return std::make_shared<RotateBy>(Vector3{0, 0, degrees}, time); }
UIActionPtr Waiting(float time) { return std::make_shared<DelayAction>(time); }

// Sets z to 1 whatever `rest.z` is. A rest scale of (2, 2, 2) with the factors 1.1 and 0.95 gives
// (2.2, 1.9, 1).
UIActionPtr Squashing(Vector3 rest, float x, float y, float time) { return Scaling({rest.x * x, rest.y * y, 1}, time); }

// Measures `height` from `rest` and not from the current position, so lifts do not add up: 300 and
// then 450 end 450 above `rest`.
UIActionPtr Lifting(Vector3 rest, float height, float time) {
    return std::make_shared<MoveTo>(rest + Vector3::Up() * height, time);
}

UIActionPtr PoppingIn(Vector3 scale, float time) {
    return std::make_shared<TrackAction>(std::make_shared<ScaleTo>(scale, time), "PopMoveIn");
}

std::shared_ptr<Sequence> InTurn(std::vector<UIActionPtr> steps) {
    return std::make_shared<Sequence>(std::move(steps));
}

UIActionPtr Forever(std::vector<UIActionPtr> steps) {
    return std::make_shared<Repeat>(InTurn(std::move(steps)), Repeat::kForever);
}

// The configured value must hold exactly a `float`, because `std::any_cast` throws for any other
// type, even `double`.
float ToastHoldSeconds() {
    const std::any configured = Cfg::H::CTypeName::GetCfg("const_config", "10134015", "tip_remain_time");
    return configured.has_value() ? std::any_cast<float>(configured) : kToastHoldSeconds;
}

}  // namespace

UIActionPtr UIActionCreator::NumChangeAction() {
    return InTurn({Scaling({1.5f, 1.5f, 1}, 0.1f), Scaling(Vector3::One(), 0.35f)});
}

UIActionPtr UIActionCreator::PopAppearAction(bool useNewType) {
    // Has a duration of 0, so the growth starts from half size whatever scale the target had
    // before.
    const UIActionPtr halved = std::make_shared<ScaleSet>(Vector3::One() / 2);
    if (!useNewType) return InTurn({halved, PoppingIn(Vector3::One(), 0.091f)});
    return InTurn({halved, PoppingIn({1.05f, 1.05f, 1}, 0.06f), Scaling(Vector3::One(), 0.04f)});
}

UIActionPtr UIActionCreator::PopDisappearAction(bool useNewType) {
    if (!useNewType) return Scaling(Vector3::Zero(), 0.1f);
    return InTurn({Scaling({1.05f, 1.05f, 1.1f}, 0.04f), Scaling(Vector3::Zero(), 0.06f)});
}

UIActionPtr UIActionCreator::RockAction() {
    // The turns are relative and add up to 0 (10 - 20 + 10), so the object does not drift from its
    // angle over many rounds.
    return Forever({Turning(10, 0.06f), Turning(-20, 0.12f), Turning(10, 0.06f), Waiting(1.2f)});
}

UIActionPtr UIActionCreator::AdvanceButtonAction(Vector3 scale, Vector3 position) {
    // The last scaling and the last lift return to the values at rest, so each round starts from
    // the same state. The steps of one round take 1.22 seconds, including the final wait.
    return Forever({Squashing(scale, 1.05f, 0.95f, 0.05f), Lifting(position, -8, 0.05f), Waiting(0.02f),
                    Squashing(scale, 0.99f, 1.15f, 0.025f), Lifting(position, 12.5f, 0.1f), Scaling(scale, 0.025f),
                    Lifting(position, 0, 0.2f), Waiting(0.75f)});
}

UIActionPtr UIActionCreator::ButtonPressAction(Vector3 scale) { return Squashing(scale, 0.88f, 0.88f, 0.1f); }

UIActionPtr UIActionCreator::ButtonReleaseAction(Vector3 scale) {
    return InTurn({Squashing(scale, 1.1f, 1.1f, 0.1f), Squashing(scale, 0.95f, 0.95f, 0.07f), Scaling(scale, 0.04f)});
}

std::shared_ptr<Sequence> UIActionCreator::FloatTipsAction(Vector3 position) {
    // Reads the hold time now, so a later change of the setting does not affect this toast. With
    // the default of 3 seconds, the steps take 3.81 seconds.
    return InTurn({std::make_shared<FadeIn>(0.01f), Lifting(position, 300, 0.2f), Waiting(ToastHoldSeconds()),
                   Lifting(position, 450, 0.4f), std::make_shared<FadeOut>(0.2f)});
}

std::shared_ptr<Sequence> UIActionCreator::HideFloatTipsAction(Vector3 position) {
    return InTurn({Lifting(position, 450, 0.4f), std::make_shared<FadeOut>(0.2f)});
}

}  // namespace Qelt
