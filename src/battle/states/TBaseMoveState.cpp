#include "battle/states/TBaseMoveState.h"

#include "battle/scene/GameConfig.h"
#include "battle/units/TActor.h"
#include "engine/maths/Quaternion.h"
#include "engine/navigation/NavigationAgent.h"

namespace {

constexpr float kLookSeconds = Game::Config::GameConfig::UPDATE_TARGET_POS_INTERAL_TIME;
/// Who covers less than this share of his way between two looks is blocked.
constexpr float kBlockedShare = 0.3f;
constexpr float kSideStepDegrees = 60;
constexpr float kSideStepArrival = 0.1f;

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

void TBaseMoveState::Exit(int /*nextStateId*/, const std::any& /*obj*/) {
    isFollowing_ = false;
    updateTargetPosTime_.Stop();
    actor->MoveComp().Stop();
}

bool TBaseMoveState::TargetLives() const { return target && !target->Data->IsDie; }

void TBaseMoveState::UpdateFollowTargetPos() {
    if (isFollowPoint) {
        if (TargetLives()) targetPos_ = target->WorldPos();
        if (target) actor->MoveComp().WalkTo(targetPos_);
    } else if (!TargetLives()) {
        isFollowing_ = false;
    } else if (SpriteConfig::IsShortRangeSprite(actor->Data->SpriteType)) {
        CloseIn();
    } else if (actor->FightComp().IsInMinAttackRange()) {
        targetPos_ = target->WorldPos();
        actor->AnimComp().SetAnimState(SpriteAnimStateEnum::ANIM_STAND);
        actor->MoveComp().Stop();
    } else {
        WalkTo(target->WorldPos());
    }
}

void TBaseMoveState::CloseIn() {
    const Vector3 position = actor->WorldPos();
    const std::optional<Vector3> before = std::exchange(lastPos_, position);
    if (inBlockMove_) return;

    const float stride = actor->MoveComp().Agent()->speed * kLookSeconds;
    inBlockMove_ = before && (position - *before).Length() < stride * kBlockedShare;
    if (!inBlockMove_) return WalkTo(target->WorldPos());

    // Always to the same side, which his place in the ranks decides, so that he works his way along a wall.
    const float turn = actor->MoveComp().InitPosition().z < 0 ? kSideStepDegrees : -kSideStepDegrees;
    const Vector3 aside = Quaternion::AngleAxis(turn, Vector3::Up()) * (target->WorldPos() - position).Normalized();
    WalkTo(position + aside * stride * 2);
}

void TBaseMoveState::WalkTo(Vector3 point) {
    targetPos_ = point;
    actor->MoveComp().WalkTo(point);
    actor->AnimComp().SetAnimState(SpriteAnimStateEnum::ANIM_MOVE);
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
