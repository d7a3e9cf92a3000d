/*
 * Turns the army's centre and the movement of one finger into the camera's position. `Init` comes
 * first: it measures the offset that the follow step adds to the army's centre, and registers the
 * touch handlers. The handlers record finger positions, which `LateInFrame` applies after the
 * follow step. Both modes share flags: `StartFollow` withholds dragging for a delay, and the first
 * drag movement ends following.
 */
#include "battle/scene/FightingCamController.h"

#include "battle/levels/GameLevelMgr.h"
#include "battle/scene/GameConfig.h"
#include "battle/units/TActor.h"
#include "core/scenes/GameInstance.h"
#include "engine/loop/Time.h"
#include "engine/physics/Collisions.h"
#include "engine/scene/Layers.h"
#include "foundation/config/rows/CConfigCfg.h"

using Game::Config::GameConfig;
using Game::Config::GameInstance;

REGISTER_TYPE(FightingCamController);

namespace {

constexpr float kLongestLookAtGround = 100;

// Only the turn around the vertical axis, without the downward tilt, so that drags stay level.
Quaternion CameraHeading() { return Quaternion::Euler(0, GameConfig::MAIN_CAMERA_DEFAULT_EULER.y, 0); }

/// Returns the fraction of the distance to the target that remains after this frame. The formula is for a critically
/// damped spring that has no speed at the start of the frame. Therefore, the camera follows more slowly at higher frame
/// rates. This is intended.
float ShareLeftOfFollow(float smoothTime, float seconds) {
    // With a follow speed of 3, `smoothTime` is 1/3. At 60 frames per second x is 0.1 and about
    // 0.9954 of the distance remains, so half is covered after about 152 frames. The lower limit
    // prevents a division by zero.
    const float x = 2 / std::max(0.0001f, smoothTime) * seconds;
    return (1 + x) / (1 + x + 0.48f * x * x + 0.235f * x * x * x);
}

}  // namespace

void FightingCamController::Describe(Fields& fields) {
    fields.Field("followSpeed", &FightingCamController::followSpeed);
    fields.Field("dragSpeed", &FightingCamController::dragSpeed);
    fields.Field("limitDragScreenBorder", &FightingCamController::limitDragScreenBorder);
}

Ref<FightingCamController> FightingCamController::I() {
    const Ref<SceneObject> camera = GameInstance::MainCameraTran();
    return camera ? camera->GetOrAddComponent<FightingCamController>() : nullptr;
}

void FightingCamController::Init() {
    isFollow_ = isDraging_ = canDrag_ = false;
    countTime_ = 0;
    if (const auto settings = Cfg::C::CConfigCfg::I(Cfg::G::CConfigCfg::kCameraRow))
        dragEnableDelay = static_cast<float>(settings->K1());
    RegisterEvnet();

    SceneObject& camera = Owner();
    camera.SetLocalPosition(GameConfig::MAIN_CAMERA_DEFAULT_POS());
    camera.SetLocalEulerAngles(GameConfig::MAIN_CAMERA_DEFAULT_EULER);
    // The ray must start from the default pose, so the position and angles are set before it. The
    // offset from the hit point to the camera keeps the army where the default view looks. Without
    // a hit, the default position serves as the offset.
    const std::optional<RayHit> ground = Collisions::NearestHit(
        {camera.Position(), camera.Forward()}, kLongestLookAtGround, 1 << Layers::NumberOf("BattleArea").value());
    cameraDir_ = ground ? camera.Position() - ground->point : GameConfig::MAIN_CAMERA_DEFAULT_POS();
    SetEnabled(true);
}

void FightingCamController::StartFollow() {
    countTime_ = 0;
    canDrag_ = false;
    isFollow_ = true;
}

void FightingCamController::StartDrag() {
    canDrag_ = true;
    isFollow_ = false;
}

void FightingCamController::Dispose() {
    isFollow_ = isDraging_ = canDrag_ = false;
    UnRegisterEvnets();
    SetEnabled(false);
}

std::optional<Vector3> FightingCamController::GetPlayerArmyCenter() {
    const GameLevelMgr& battle = GameLevelMgr::I();
    if (!battle.gameLevel || !battle.playerArmy || battle.gameLevel->AliveSpriteCount() == 0) return std::nullopt;
    Vector3 sum;
    int count = 0;
    for (const auto& formation : battle.playerArmy->armyFormation) {
        if (!formation) continue;
        for (const auto& actor : formation->GetMatrixActors()) {
            if (!actor || actor->Data->IsDie) continue;
            sum += actor->WorldPos();
            ++count;
        }
    }
    // The count can be 0 although the level still has living units, so this check prevents a
    // division by zero.
    return count > 0 ? std::optional(sum / static_cast<float>(count)) : std::nullopt;
}

void FightingCamController::LateInFrame() {
    if (isFollow_) {
        countTime_ += Time::Delta();
        // Following continues after the delay. It ends only when a drag moves the camera, or
        // through `StartDrag` or `Dispose`.
        if (countTime_ >= dragEnableDelay) canDrag_ = true;
    }
    UpdateFollow();
    UpdateDrag();
}

void FightingCamController::UpdateFollow() {
    const std::optional<Vector3> center = isFollow_ ? GetPlayerArmyCenter() : std::nullopt;
    // A speed of 0 or less turns following off and never reaches the division below.
    if (!center || !(followSpeed > 0)) return;
    // The army's height is dropped, so uneven ground does not move the camera up and down.
    const Vector3 target = Vector3{center->x, 0, center->z} + cameraDir_;
    Owner().SetPosition(Lerp(target, Owner().Position(), ShareLeftOfFollow(1 / followSpeed, Time::Delta())));
}

void FightingCamController::UpdateDrag() {
    // A tap does not stop the camera from following.
    if (!canDrag_ || !isDraging_ || curMousePos_ == lastMousePos_) return;
    isFollow_ = false;
    // The exchange consumes the movement. When `OnTouchUp` has already applied it, the call from
    // `LateInFrame` in the same frame finds equal positions and returns.
    const Vector2 pulled = curMousePos_ - std::exchange(lastMousePos_, curMousePos_);
    const Vector3 before = Owner().Position();
    // The camera moves against the finger, so the ground seems to move with it. With the default
    // `dragSpeed`, 50 pixels move the camera by 50 * 2 * 0.01 = 1 unit.
    Owner().SetPosition(before - CameraHeading() * Vector3{pulled.x, 0, pulled.y} * (dragSpeed * dragSpeedFactor));
    UpdateScreenDragBorder();
    if (limitDragScreenBorder && IsBeyondBorder()) {
        // The whole step is undone, not shortened to the border. The stored offset is then
        // computed again to match the restored position.
        Owner().SetPosition(before);
        UpdateScreenDragBorder();
    }
}

void FightingCamController::UpdateScreenDragBorder() {
    const Vector3 offset = Owner().LocalPosition() - GameConfig::MAIN_CAMERA_DEFAULT_POS();
    // The inverse heading turns the world offset into the camera's own sideways and forward axes,
    // in which the border is defined.
    curDragScreenBorder_ = (CameraHeading().Inverse() * offset).XZ();
}

bool FightingCamController::IsBeyondBorder() const {
    const auto [leastSideways, greatestForward, greatestSideways, leastForward] =
        GameConfig::BATTLE_CAMERA_DRAG_SCREEN_BORDER;
    const auto [sideways, forward] = curDragScreenBorder_;
    return sideways < leastSideways || sideways > greatestSideways || forward > greatestForward ||
           forward < leastForward;
}

void FightingCamController::RegisterEvnet() {
    // Removing first keeps a repeated `Init` from registering each handler twice.
    UnRegisterEvnets();
    Gestures::On(Gestures::Kind::TouchStart).Add(Bind(this, &FightingCamController::OnTouchStart));
    Gestures::On(Gestures::Kind::Drag).Add(Bind(this, &FightingCamController::OnTouchDown));
    Gestures::On(Gestures::Kind::TouchUp).Add(Bind(this, &FightingCamController::OnTouchUp));
}

void FightingCamController::UnRegisterEvnets() {
    Gestures::On(Gestures::Kind::TouchStart).Remove(Bind(this, &FightingCamController::OnTouchStart));
    Gestures::On(Gestures::Kind::Drag).Remove(Bind(this, &FightingCamController::OnTouchDown));
    Gestures::On(Gestures::Kind::TouchUp).Remove(Bind(this, &FightingCamController::OnTouchUp));
}

void FightingCamController::OnTouchStart(const Gesture& gesture) {
    if (!canDrag_ || isDraging_) return;
    draggingFinger_ = gesture.fingerIndex;
    // Both positions start equal, so a new drag does not jump from where the last one ended.
    lastMousePos_ = curMousePos_ = gesture.position;
    isDraging_ = true;
}

void FightingCamController::OnTouchDown(const Gesture& gesture) {
    if (gesture.fingerIndex == draggingFinger_) curMousePos_ = gesture.position;
}

void FightingCamController::OnTouchUp(const Gesture& gesture) {
    if (gesture.fingerIndex != draggingFinger_) return;
    // The finger may also have moved in this frame.
    UpdateDrag();
    isDraging_ = false;
}
