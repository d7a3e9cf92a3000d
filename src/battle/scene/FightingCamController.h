#pragma once

#include <optional>

#include "engine/maths/Vector3.h"
#include "engine/platform/Gestures.h"
#include "engine/scene/Component.h"

/// A component of the main camera. Moves the camera to the battle, follows the player's army, and lets the player drag
/// the view within a border. Controlled by the battle screen and `FightManager`.
class FightingCamController final : public Component {
public:
    /// World units per pixel at a `dragSpeed` of 1.
    static constexpr float dragSpeedFactor = 0.01f;

    static void Describe(Fields& fields);
    /// Returns the main camera's controller, and adds one if there is none. Null without a main camera.
    static Ref<FightingCamController> I();

    /// The higher the value, the faster the camera follows the army. With the default value and 60 frames per second,
    /// the camera covers half of the distance in about 2.5 seconds.
    float followSpeed = 3;
    float dragSpeed = 2;
    /// `StartFollow` disables dragging for this number of seconds. `Init` reads the value from the config table.
    float dragEnableDelay = 2;
    bool limitDragScreenBorder = true;

    /// Moves the camera to the battle and starts to listen to touches. Does not start to follow, and does not enable
    /// dragging.
    void Init();
    void StartFollow();
    void StartDrag();
    /// Stops following and dragging until the next `Init`.
    void Dispose();

    bool CanDrag() const { return canDrag_; }
    bool IsFollow() const { return isFollow_; }
    /// Returns the centre of the living soldiers of the board, or nothing if no soldier or no enemy is alive.
    static std::optional<Vector3> GetPlayerArmyCenter();

private:
    void LateInFrame() override;
    void UpdateFollow();
    void UpdateDrag();
    void UpdateScreenDragBorder();
    bool IsBeyondBorder() const;

    void RegisterEvnet();
    void UnRegisterEvnets();
    void OnTouchStart(const Gesture& gesture);
    /// Called in each frame of a drag, but not during a tap.
    void OnTouchDown(const Gesture& gesture);
    void OnTouchUp(const Gesture& gesture);

    bool isFollow_ = false;
    bool canDrag_ = false;
    bool isDraging_ = false;
    /// The seconds for which the camera has followed the army since `StartFollow`.
    float countTime_ = 0;
    /// The id of the finger that drags the view. Other fingers are ignored, because the camera would jump between them.
    int draggingFinger_ = 0;
    /// The position of the dragging finger in the last step of the drag.
    Vector2 lastMousePos_;
    Vector2 curMousePos_;
    /// The camera's offset from its default position after the last drag: sideways, then forward.
    Vector2 curDragScreenBorder_;
    /// The vector from the followed point on the ground to the camera.
    Vector3 cameraDir_;
};
