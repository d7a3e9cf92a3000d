#include "battle/states/PrewarStates.h"

#include "battle/effects/moves/TSEffectBezierMove.h"
#include "battle/registry/SpriteManager.h"
#include "battle/scene/GameConfig.h"
#include "battle/scene/Vector3Utils.h"
#include "battle/units/TActor.h"

using Game::Config::GameConfig;

namespace {

constexpr float kFlashSeconds = 0.3f;
constexpr float kSecondsUntilSearch = 0.4f;

/// This constant has two uses. Each step of a flight covers this fraction of the arc. The timer for the steps has this
/// interval in seconds.
constexpr float kFlightStep = 0.01f;
/// The control point of the arc is this far above the midpoint between start and goal. The arc rises to half of this
/// height.
constexpr Vector3 kFlightControlLift{0, 6, 0};

void ReturnToGround(TActor& unit) {
    unit.Data->IsPrewareNoAttack = false;
    unit.MoveComp().Enable(true);
    unit.MoveComp().Stop();
    unit.MoveComp().SetWarMoveSpeed();
}

}  // namespace

PrewarBehaviorFollowState::PrewarBehaviorFollowState()
    : FollowState(StateConfig::PREWAR_BEHAVIOR_FOLLOW_STATE, GameConfig::PRE_WAR_FIND_NEW_TARGET_INTERAL_TIME) {}

void PrewarBehaviorFollowState::Exit(int nextStateId, const std::any& obj) {
    actor->MoveComp().SetWarMoveSpeed();
    FollowState::Exit(nextStateId, obj);
}

void PrewarBehaviorMoveToPosState::Enter(const std::any& obj) {
    approach_ = {};
    MoveToPosState::Enter(obj);
}

void PrewarBehaviorMoveToPosState::Update() {
    if (!targetPos) return;
    const float distance = std::sqrt(Vector3Utils::SquaredGroundDistance(actor->WorldPos(), *targetPos));
    approach_.Update(distance);
    if (distance <= GameConfig::PRE_WAR_AI_CHECK_ARRIVE_TARGET_DIS || approach_.hasStalled)
        fsm->DispatchEvent(StateConfig::EVENT_FSM_TARGET_INVALID);
    else
        MoveToPosState::Update();
}

void PrewarBehaviorMoveToPosState::Exit(int nextStateId, const std::any& obj) {
    MoveToPosState::Exit(nextStateId, obj);
    actor->MoveComp().SetWarMoveSpeed();
}

void PrewarBehaviorFlashToPosState::Enter(const std::any& obj) {
    const auto* const params = std::any_cast<EnterParams>(&obj);
    if (!params) return;
    targetPos_ = params->targetPos;
    actor->AnimComp().SetAnimState(SpriteAnimStateEnum::ANIM_MOVE);
    actor->Data->IsPrewareNoAttack = true;
    actor->EffectComp().PlaySoliderEffect(true);
    flashTimer_.After(kFlashSeconds, Bind(this, &PrewarBehaviorFlashToPosState::Reappear));
    findTargetTimer_.After(kSecondsUntilSearch, Bind(this, &PrewarBehaviorFlashToPosState::FindTarget));
}

void PrewarBehaviorFlashToPosState::Reappear() {
    actor->EffectComp().PlaySoliderEffect(true);
    actor->MoveComp().JumpTo(targetPos_);
}

void PrewarBehaviorFlashToPosState::FindTarget() {
    // After a long frame, the jump from `Reappear` may still be pending. Leaving the state now would cancel the jump,
    // so try again later.
    if (actor->MoveComp().HasRequest())
        return findTargetTimer_.After(0, Bind(this, &PrewarBehaviorFlashToPosState::FindTarget));
    if (const Ref<TActor> enemy = SpriteManager::I().FindOtherCampNearSprite(*actor)) {
        actor->StateComp().PrewarBehaviorFollow(enemy);
    }
}

void PrewarBehaviorFlashToPosState::Exit(int /*nextStateId*/, const std::any& /*obj*/) {
    flashTimer_.Stop();
    findTargetTimer_.Stop();
    ReturnToGround(*actor);
}

void PrewarBehaviorFlyToPosState::Enter(const std::any& obj) {
    const auto* const params = std::any_cast<EnterParams>(&obj);
    if (!params) return;
    const Vector3 start = actor->WorldPos();
    arc_ = {start, (start + params->targetPos) / 2 + kFlightControlLift, params->targetPos};
    progress_ = 0;
    actor->Data->IsPrewareNoAttack = true;
    actor->MoveComp().Enable(false);
    flightTimer_.Every(kFlightStep, Bind(this, &PrewarBehaviorFlyToPosState::FlyAction));
}

void PrewarBehaviorFlyToPosState::FlyAction() {
    progress_ += kFlightStep;
    actor->MoveComp().JumpTo(Game::Effect::TSEffectBezierMove::OnTwoBezier(arc_, progress_));
    if (progress_ >= 1) actor->StateComp().PrewarBehaviorFollow(SpriteManager::I().FindOtherCampNearSprite(*actor));
}

void PrewarBehaviorFlyToPosState::Update() {
    // Face the flight's direction, not the goal. The goal is below the unit, so the unit would turn downwards on the
    // screen.
    if (flightTimer_.IsActive()) actor->AnimComp().Face(actor->WorldPos() + (arc_.back() - arc_.front()));
}

void PrewarBehaviorFlyToPosState::Exit(int /*nextStateId*/, const std::any& /*obj*/) {
    flightTimer_.Stop();
    // The agent does not find the ground by itself if the fight ends while the unit is high in the air.
    actor->MoveComp().Place({actor->WorldPos().x, arc_.front().y, actor->WorldPos().z});
    ReturnToGround(*actor);
}
