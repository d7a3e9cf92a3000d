#include "battle/states/TBaseMoveState.h"

#include "battle/registry/SpriteManager.h"
#include "battle/scene/GameConfig.h"
#include "battle/units/TActor.h"
#include "engine/loop/Time.h"
#include "engine/maths/Quaternion.h"
#include "engine/navigation/NavigationAgent.h"

namespace {

constexpr float kRefreshSeconds = Game::Config::GameConfig::UPDATE_TARGET_POS_INTERAL_TIME;
/// A unit is blocked if it moves less than this fraction of the distance that it can walk between two refreshes.
constexpr float kBlockedShare = 0.3f;
constexpr float kSideStepDegrees = 60;
constexpr float kSideStepArrival = 0.1f;
/// A unit that has no way to any enemy waits. The unit follows its target again when the distance to the target has
/// grown by this value.
constexpr float kDistanceToFollowAgain = 0.5f;

}  // namespace

void TBaseMoveState::Init(Ref<TActor> followed, bool followPoint) {
    if (followed && followed != target) approach_.ChangeGoal(Distance(actor->WorldPos(), followed->WorldPos()));
    target = followed;
    isFollowPoint = followPoint;
    inBlockMove_ = false;
    RefreshRegularly();
    isFollowing_ = true;
}

void TBaseMoveState::Update() {
    if (!isFollowing_) return;
    UpdateBlockMove();
    UpdateSpriteDir();
}

void TBaseMoveState::Exit(int nextStateId, const std::any& /*obj*/) {
    isFollowing_ = false;
    updateTargetPosTime_.Stop();
    actor->MoveComp().Stop();
    if (nextStateId != id) approach_ = {};
}

void TBaseMoveState::RefreshRegularly() {
    lastPos_.reset();
    UpdateFollowTargetPos();
    updateTargetPosTime_.Every(kRefreshSeconds, Bind(this, &TBaseMoveState::UpdateFollowTargetPos));
}

bool TBaseMoveState::TargetLives() const { return target && !target->Data->IsDie; }

void TBaseMoveState::UpdateFollowTargetPos() {
    if (isFollowPoint) {
        if (TargetLives()) targetPos_ = target->WorldPos();
        if (target) actor->MoveComp().WalkTo(targetPos_);
        return;
    }
    if (!TargetLives()) {
        isFollowing_ = false;
        return;
    }
    NoteProgress();
    const bool isClose = SpriteConfig::IsShortRangeSprite(actor->Data->SpriteType);
    if (!isClose && actor->FightComp().IsInMinAttackRange())
        Stand();
    else if (approach_.hasStalled)
        GoRoundTheCrowd();
    else if (isClose)
        CloseIn();
    else
        WalkTo(target->WorldPos());
}

void TBaseMoveState::NoteProgress() {
    const Vector3 position = actor->WorldPos();
    const std::optional<Vector3> before = std::exchange(lastPos_, position);
    isBlocked_ = before && Distance(position, *before) < DistancePerRefresh() * kBlockedShare;

    if (approach_.hasStalled || actor->Data->IsOfIdleBattle()) return;
    const float distance = Distance(position, target->WorldPos());
    if (actor->FightComp().IsInAttackRange(*target))
        approach_.Begin(distance);
    else  // A blocked unit makes no progress, even if its target comes nearer.
        approach_.Update(isBlocked_ ? Maths::kInfinity : distance);
}

void TBaseMoveState::CloseIn() {
    if (inBlockMove_) return;
    inBlockMove_ = isBlocked_;
    if (!isBlocked_) return WalkTo(target->WorldPos());

    // Always step to the same side, so that the soldier gets past a row of others. The side depends on the soldier's
    // start position.
    const float turn = actor->MoveComp().InitPosition().z < 0 ? kSideStepDegrees : -kSideStepDegrees;
    const Vector3 position = actor->WorldPos();
    const Vector3 aside = Quaternion::AngleAxis(turn, Vector3::Up()) * (target->WorldPos() - position).Normalized();
    WalkTo(position + aside * DistancePerRefresh() * 2);
}

void TBaseMoveState::GoRoundTheCrowd() {
    SpriteManager& units = SpriteManager::I();
    if (const Ref<TActor> enemy = units.FindOtherCampNearSprite(*actor)) target = enemy;
    if (inBlockMove_ && !isBlocked_) return;
    const std::optional<Vector3> next = units.FindWayToEnemy(*actor);
    inBlockMove_ = next.has_value();
    if (next) return WalkTo(*next);

    // There is no way to any enemy: stand, and follow only a target that has moved away.
    const float distance = Distance(actor->WorldPos(), target->WorldPos());
    const bool hasFailedToCloseUp = isBlocked_ && !actor->MoveComp().Agent()->stopped;
    if (hasFailedToCloseUp) approach_.nearest = distance;
    if (distance > approach_.nearest + kDistanceToFollowAgain) return WalkTo(target->WorldPos());
    Stand();
}

float TBaseMoveState::DistancePerRefresh() const { return actor->MoveComp().Agent()->speed * kRefreshSeconds; }

void TBaseMoveState::WalkTo(Vector3 point) {
    targetPos_ = point;
    actor->MoveComp().WalkTo(point);
    actor->AnimComp().SetAnimState(SpriteAnimStateEnum::ANIM_MOVE);
}

void TBaseMoveState::Stand() {
    targetPos_ = target->WorldPos();
    actor->AnimComp().SetAnimState(SpriteAnimStateEnum::ANIM_STAND);
    actor->MoveComp().Stop();
}

void TBaseMoveState::UpdateBlockMove() {
    if (!inBlockMove_ || actor->Data->IsDie || !actor->VisibleComp().Visible()) return;
    NavigationAgent& agent = *actor->MoveComp().Agent();
    // A request is carried out late in the frame; until then the agent still returns the previous path's distance.
    if (actor->MoveComp().HasRequest() || !agent.IsOnGround() || agent.RemainingDistance() >= kSideStepArrival) return;
    inBlockMove_ = false;
    RefreshRegularly();
}

void TBaseMoveState::UpdateSpriteDir() {
    if (TargetLives()) actor->AnimComp().Face(targetPos_);
}
