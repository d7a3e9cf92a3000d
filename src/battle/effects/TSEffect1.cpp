/*
 * Runs the life cycle of a reusable effect and leaves the details to its parts. `OnInit` starts a
 * use from the fields that the owner has set, `EachFrame` advances the move, `OnHideGameObject`
 * ends what is seen and heard, and `OnDestory` prepares the next use. The parts read `Src`,
 * `Target` and the settings from the effect, so a reset first finishes the work that needs them
 * and then clears them.
 */
#include "battle/effects/TSEffect1.h"

#include "battle/effects/moves/TSEffectBeamMove.h"
#include "engine/loop/Time.h"
#include "engine/scene/SceneObject.h"
#include "engine/tasks/Scheduler.h"
#include "engine/tasks/Wait.h"

namespace Game::Effect {

REGISTER_TYPE(TSEffect1);

void TSEffect1::Describe(Fields& fields) {
    EffectSettings::Describe(fields);
    fields.Field("SoundID", &TSEffect1::SoundID);
    fields.Operation("OnHideGameObject", static_cast<void (TSEffect1::*)()>(&TSEffect1::OnHideGameObject));
    fields.Operation("OnDestory", &TSEffect1::OnDestory);
}

void TSEffect1::DetachAllFrom(SceneObject& model, const Ref<SceneObject>& root) {
    for (const Ref<TSEffect1>& effect : model.GetComponentsBelow<TSEffect1>(Among::All)) {
        // Effects that are part of the model itself were not attached by `HangOn`, and stay with
        // the model.
        if (!effect->isAttached_) continue;
        effect->EffectActiveControl().ShowObjActivity(false);
        effect->Owner().SetParent(root);
        effect->isAttached_ = false;
    }
}

TSEffect1::TSEffect1() = default;
TSEffect1::~TSEffect1() = default;

void TSEffect1::OnInit() {
    activeControl_.EffectEnable(true);
    if (IsOnTargetPos && Src) Owner().SetRotation(Src->Rotation());
    if (IsAutoDestory) {
        hiding_ = Scheduler::Start(HideLater(), this);
        // If `AutoDestoryTime` is 2, the effect is hidden after 2 s and reset after 2.1 s. Only
        // the first task has a handle, since hiding the effect early must leave the reset running.
        Scheduler::Start(ResetLater(), this);
    }
    rebound_.BeginFlight();
    // A flight moves the parts of the effect. Save their start positions at the first use, and restore them later.
    for (MoveTranInfo& path : MTList) {
        const bool isPart = path.tran && path.tran != &Owner() && path.tran->IsWithin(Owner());
        if (isPart && !path.SaveStartPos()) path.RevertStartPos();
    }
    EffectMove().InitMove();
    relation_.OnLoadRelationRes();
    sound_.InitSound();
}

Task TSEffect1::HideLater() {
    co_await Wait::Seconds(AutoDestoryTime);
    OnHideGameObject();
}

Task TSEffect1::ResetLater() {
    co_await Wait::Seconds(AutoDestoryTime + kResetDelay);
    OnDestory();
}

void TSEffect1::OnHideGameObject() {
    Scheduler::Stop(hiding_);
    OnHideGameObject(0);
}

void TSEffect1::OnHideGameObject(int indexId) {
    trailControl_.OnEnableEffectTrail(false);
    bool hides = !IsFly;
    if (IsFly && FlyType == FlyEnum::LINE) {
        // With three paths, the indices 0 to 2 hide the effect, but 3 does not.
        hides = MTList.empty() || indexId < std::ssize(MTList);
    } else if (IsFly && FlyType > FlyEnum::LINE && FlyType < FlyEnum::CIRCLE) {
        // The condition relies on the order of `FlyEnum`: `CURVE` to `Beam` lie between `LINE` and
        // `CIRCLE`. A flying circle matches neither branch, so `hides` stays false.
        EffectMove().Clear();
        hides = true;
    }
    if (hides) activeControl_.ShowObjActivity(false);
    EffectMove().IsDone = true;
    sound_.Clear();
}

void TSEffect1::OnDestory() {
    OnClear();
    HideAndReset();
    // By now the effect is hidden, and its `Src` and `Target` are null.
    destoryCallBack_.DestoryCallBack();
    sound_.Clear();
}

void TSEffect1::OnClear() {
    CancelPending();
    if (IsFly) {
        // This must precede `Deactivate`, which sets `Target` to null and would make the condition
        // false.
        if (FlySpeed > 0 && Target && !IsOnTargetPos) moveEndCallBack_.OnMoveEndCallBack(0, true);
        moveEndCallBack_.OnClearMoveEndCallBack();
    }
    relation_.Clear();
    Deactivate();
}

void TSEffect1::ResetWithoutCallbacks() {
    CancelPending();
    moveEndCallBack_.OnClearMoveEndCallBack();
    destoryCallBack_.ClearDestoryCallBack();
    relation_.RelationObjShowActivity(false);
    Deactivate();
    HideAndReset();
}

void TSEffect1::HangOn(const Ref<SceneObject>& host) {
    // A null `host` leaves the effect where it is, so `|=` keeps the flag of an earlier
    // attachment.
    isAttached_ |= static_cast<bool>(host);
    MountPoint::Hang(Owner(), host);
}

TSEffectBaseMove& TSEffect1::EffectMove() {
    if (!move_) move_ = TSEffectBaseMove::For(*this);
    return *move_;
}

TSEffectBeamMove& TSEffect1::EffectBeamMove() {
    if (!beamMove_) beamMove_ = std::make_unique<TSEffectBeamMove>(*this);
    return *beamMove_;
}

void TSEffect1::WhenEnabled() { trailControl_.OnEnableEffectTrail(false); }

void TSEffect1::EachFrame() {
    // While the game is paused, an effect must not arrive and deal its damage.
    if (IsOnTargetPos || !(Time::Delta() > 0)) return;
    // Tested before the move is updated, so that a flight to a reused target ends without
    // reporting an arrival.
    if (moveEndCallBack_.IsTargetReused()) return ResetWithoutCallbacks();
    EffectMove().Update();
}

void TSEffect1::LateInFrame() {
    if (!IgnoreRotation || !EffectMove().tran) return;
    if (IsFollow)
        Owner().SetRotation({});
    else
        Owner().SetLocalRotation({});
}

void TSEffect1::WhenDestroyed() {
    delayControl_.Clear();
    sound_.Clear();
}

void TSEffect1::CancelPending() {
    Scheduler::StopAllOf(this);
    delayControl_.Clear();
}

void TSEffect1::Deactivate() {
    Src = Target = nullptr;
    EffectMove().updateFrameCount = 0;
    EffectMove().IsDone = false;
    collider_.ClearTargetColliderComp();
    activeControl_.EffectEnable(false);
}

void TSEffect1::HideAndReset() {
    EffectMove().Clear();
    scale_.ResetScale();
    activeControl_.ShowObjActivity(false);
    activeControl_.SetImmediateObjActive(true);
}

}  // namespace Game::Effect
