/*
 * Turns move requests into commands for the navigation agent. A request only stores a target and a
 * kind; the late update carries it out once the unit is alive and visible, so a later request in
 * the same frame replaces an earlier one. Placing a unit skips this queue and acts at once. A
 * counter shared by all units rises with each jump or change of agent, which tells holders of
 * stored positions that these are out of date.
 */
#include "battle/units/SpriteMoveComp.h"

#include "battle/fight/FightManager.h"
#include "battle/scene/GameConfig.h"
#include "battle/scene/Vector3Utils.h"
#include "battle/units/TActor.h"
#include "engine/navigation/NavigationAgent.h"
#include "engine/scene/SceneObject.h"
#include "foundation/frame/FrameUpdateMgr.h"

using Game::Config::GameConfig;
using Game::Sprite::Fight::FightManager;

namespace {

// Converts a speed attribute to world units per second: an attribute of 60 gives 60 * 0.05 = 3.
constexpr float kSpeedPerAttribute = 0.05f;
constexpr float kStoppingDistance = 0.1f;
/// A unit hardly moves if its current speed is below this fraction of its maximum speed.
constexpr float kHardlyMovingShare = 0.3f;

uint64_t gJumpCount = 0;

}  // namespace

uint64_t SpriteMoveComp::JumpCount() { return gJumpCount; }

void SpriteMoveComp::Init(Ref<NavigationAgent> agent) {
    agent_ = agent;
    // A change of agent can change `WorldPos` without a jump, even to the origin when the agent is
    // null, so it counts too.
    ++gJumpCount;
}

Vector3 SpriteMoveComp::WorldPos() const { return agent_ ? agent_->Owner().Position() : Vector3(); }

void SpriteMoveComp::SetInitPosition(Vector3 position) {
    initPosition_ = position;
    Place(position);
}

void SpriteMoveComp::Place(Vector3 position) {
    // Cleared before the check of the agent, so that an old request is dropped even if the unit
    // has no model.
    request_ = Request::None;
    if (!agent_) return;
    agent_->JumpTo(position);
    ++gJumpCount;
}

void SpriteMoveComp::SetMoveTargetPos(Vector3 target, bool isWarpTargetPos) {
    targetPos_ = target;
    request_ = isWarpTargetPos ? Request::Jump : Request::Walk;
    if (!isWarpTargetPos) UpdateAgentMoveAvoidancePriority();
}

// Requires an agent. With a maximum speed of 3, the unit hardly moves below 3 * 0.3 = 0.9.
bool SpriteMoveComp::HardlyMoves() const { return agent_->Velocity().Length() < agent_->speed * kHardlyMovingShare; }

void SpriteMoveComp::Stop() {
    if (!agent_ || !agent_->IsOnGround()) return;
    request_ = Request::None;
    agent_->stopped = true;
    agent_->ClearPath();
}

void SpriteMoveComp::SetStartNav() { agent_->stopped = false; }

void SpriteMoveComp::Enable(bool active) {
    if (agent_) agent_->SetEnabled(active);
}

void SpriteMoveComp::SetPrewarMoveSpeed() {
    SetMoveSpeed(actor.Data->GetAttribute(SpriteConfig::SPRITE_PREWAR_MOVE_SPEED) * kSpeedPerAttribute);
}

void SpriteMoveComp::SetWarMoveSpeed() {
    SetMoveSpeed(actor.Data->GetAttribute(SpriteConfig::SPRITE_WAR_MOVE_SPEED) * kSpeedPerAttribute);
}

void SpriteMoveComp::SetMoveSpeed(float speed) {
    if (!agent_) return;
    agent_->stoppingDistance = kStoppingDistance;
    agent_->speed = speed;
}

void SpriteMoveComp::UpdateVelocity(Vector3 velocity) { agent_->SetVelocity(velocity); }

void SpriteMoveComp::UpdateAgentMoveAvoidancePriority() {
    if (!agent_) return;
    constexpr float kFar = GameConfig::AGENT_AVOIDANCE_PRIORITY_DIS_MAX;
    // `kFar` is compared with a squared distance. At the target the nearness is 1, at half the
    // limiting distance it is 1 - 0.25 = 0.75, and from the limit on it stays 0 because of the
    // `min`. The value is computed when a walk is requested, not while the unit walks.
    const float nearness = 1 - std::min(Vector3Utils::SquaredGroundDistance(WorldPos(), targetPos_), kFar) / kFar;
    agent_->avoidancePriority = Maths::TruncateToInt(Maths::Mix(
        GameConfig::AGENT_AVOIDANCE_PRIORITY_MOVE_MIN, GameConfig::AGENT_AVOIDANCE_PRIORITY_MOVE_MAX, nearness));
}

void SpriteMoveComp::UpdateAgentAttackAvoidancePriority() {
    agent_->avoidancePriority = GameConfig::AGENT_AVOIDANCE_PRIORITY_ATTACK;
}

void SpriteMoveComp::OnAdd() {
    Qelt::FrameUpdateMgr::RegisterLateUpdate(this, Bind(this, &SpriteMoveComp::LateUpdate));
}

void SpriteMoveComp::OnRemove() { Qelt::FrameUpdateMgr::UnregisterLateUpdate(this); }

void SpriteMoveComp::LateUpdate(float /*deltaTime*/) {
    if (request_ == Request::None || !agent_ || actor.Data->IsDie || !actor.VisibleComp().Visible()) return;
    if (request_ == Request::Jump) {
        Place(targetPos_);
    } else {
        // Returns without clearing the request, which is what keeps the walk pending. Jumps do not
        // reach this check.
        if (FightManager::I().IsFightDone() && !actor.Data->IsOfIdleBattle()) return;
        agent_->stopped = false;
        agent_->SetDestination(targetPos_);
    }
    request_ = Request::None;
}
