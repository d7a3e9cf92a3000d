#include "battle/states/TBaseMoveState.h"

#include "battle/registry/SpriteManager.h"
#include "battle/scene/GameConfig.h"
#include "battle/units/TActor.h"
#include "engine/loop/Time.h"
#include "engine/maths/Quaternion.h"
#include "engine/navigation/NavigationAgent.h"

namespace {

constexpr float kLookSeconds = Game::Config::GameConfig::UPDATE_TARGET_POS_INTERAL_TIME;
/// Who covers less than this share of his way between two looks is blocked.
constexpr float kBlockedShare = 0.3f;
constexpr float kSideStepDegrees = 60;
constexpr float kSideStepArrival = 0.1f;
/// Who does not come that much nearer in so many seconds is stuck.
constexpr float kProgress = 0.1f;
constexpr float kTestTimeout = 1;
/// Who is shut out closes up once his target is that much further away.
constexpr float kFallenBehind = 0.5f;

}  // namespace

void TBaseMoveState::Init(Ref<TActor> followed, bool followPoint) {
    target = followed;
    isFollowPoint = followPoint;
    inBlockMove_ = false;
    lastPos_.reset();
    UpdateFollowTargetPos();
    updateTargetPosTime_.Every(kLookSeconds, Bind(this, &TBaseMoveState::UpdateFollowTargetPos));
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
    if (nextStateId == id) return;
    isStuck_ = false;
    nearest_ = Maths::kInfinity;
}

bool TBaseMoveState::TargetLives() const { return target && !target->Data->IsDie; }

void TBaseMoveState::UpdateFollowTargetPos() {
    const bool isClose = SpriteConfig::IsShortRangeSprite(actor->Data->SpriteType);
    if (isFollowPoint) {
        if (TargetLives()) targetPos_ = target->WorldPos();
        if (target) actor->MoveComp().WalkTo(targetPos_);
    } else if (!TargetLives()) {
        isFollowing_ = false;
    } else if (!isClose && actor->FightComp().IsInMinAttackRange()) {
        Stand();
    } else if (IsStuck()) {
        GoRoundTheCrowd();
    } else if (isClose) {
        CloseIn();
    } else {
        WalkTo(target->WorldPos());
    }
}

void TBaseMoveState::CloseIn() {
    const bool isBlocked = IsBlocked();
    if (inBlockMove_) return;
    inBlockMove_ = isBlocked;
    if (!isBlocked) return WalkTo(target->WorldPos());

    // Always to the same side, which his place in the ranks decides, so that he works his way along a wall.
    const float turn = actor->MoveComp().InitPosition().z < 0 ? kSideStepDegrees : -kSideStepDegrees;
    const Vector3 position = actor->WorldPos();
    const Vector3 aside = Quaternion::AngleAxis(turn, Vector3::Up()) * (target->WorldPos() - position).Normalized();
    WalkTo(position + aside * Stride() * 2);
}

bool TBaseMoveState::IsBlocked() {
    const Vector3 position = actor->WorldPos();
    const std::optional<Vector3> before = std::exchange(lastPos_, position);
    return before && (position - *before).Length() < Stride() * kBlockedShare;
}

float TBaseMoveState::Stride() const { return actor->MoveComp().Agent()->speed * kLookSeconds; }

bool TBaseMoveState::IsStuck() {
    if (isStuck_ || actor->Data->IsOfIdleBattle()) return isStuck_;
    const float distance = Distance(actor->WorldPos(), target->WorldPos());
    if (distance < nearest_ - kProgress || actor->FightComp().IsInAttackRange(*target)) {
        nearest_ = distance;
        patienceEndsAt_ = Time::GameTimeAfter(kTestTimeout);
    } else if (Time::GameSeconds() >= patienceEndsAt_) {
        isStuck_ = true;
        inBlockMove_ = false;
    }
    return isStuck_;
}

void TBaseMoveState::GoRoundTheCrowd() {
    SpriteManager& units = SpriteManager::I();
    if (const Ref<TActor> enemy = units.FindOtherCampNearSprite(*actor)) target = enemy;
    const bool isBlocked = IsBlocked();
    if (inBlockMove_ && !isBlocked) return;
    const std::optional<Vector3> next = units.FindWayToEnemy(*actor);
    inBlockMove_ = next.has_value();
    if (next) return WalkTo(*next);

    // He is shut out, and only closes up when the fight has moved on.
    const float distance = Distance(actor->WorldPos(), target->WorldPos());
    const bool triedInVain = isBlocked && !actor->MoveComp().Agent()->stopped;
    if (triedInVain) nearest_ = distance;
    if (distance > nearest_ + kFallenBehind) return WalkTo(target->WorldPos());
    Stand();
}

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
    // The step is posted first and planned later in the frame; until then the agent tells of the walk before it.
    if (actor->MoveComp().HasRequest() || !agent.IsOnMesh() || agent.RemainingDistance() >= kSideStepArrival) return;
    inBlockMove_ = false;
    lastPos_.reset();
    UpdateFollowTargetPos();
}

void TBaseMoveState::UpdateSpriteDir() {
    if (TargetLives()) actor->AnimComp().Face(targetPos_);
}
