#pragma once

#include <optional>

#include "engine/maths/Vector3.h"
#include "engine/platform/Gestures.h"
#include "engine/scene/Component.h"

/// On the main camera: takes the battle pose, follows the player's army, and lets the player drag the view within a
/// border. The battle screen and the end of a fight drive it.
class FightingCamController final : public Component {
public:
    /// World units for one pixel at a `dragSpeed` of 1.
    static constexpr float dragSpeedFactor = 0.01f;

    static void Describe(Fields& fields);
    /// Added to the main camera if that has none. Empty without a main camera.
    static Ref<FightingCamController> I();

    /// The follow takes about one over this many seconds.
    float followSpeed = 3;
    float dragSpeed = 2;
    /// Seconds of following after which the player may drag; `Init` reads it from the config table.
    float dragEnableDelay = 2;
    bool limitDragScreenBorder = true;

    /// Takes the battle pose and listens to touches. The camera neither follows nor can be dragged yet.
    void Init();
    void StartFollow();
    void StartDrag();
    /// Leaves the camera where it is until the next `Init`.
    void Dispose();

    bool CanDrag() const { return canDrag_; }
    bool IsFollow() const { return isFollow_; }
    /// The centre of the living soldiers of the board. Nothing without any, or once no enemy lives.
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
    /// Called once the finger has moved too far for a tap.
    void OnTouchDown(const Gesture& gesture);
    void OnTouchUp(const Gesture& gesture);

    bool isFollow_ = false;
    bool canDrag_ = false;
    bool isDraging_ = false;
    /// Seconds since the follow began.
    float countTime_ = 0;
    /// A second finger would make the camera leap between the two.
    int draggingFinger_ = 0;
    /// Where the dragging finger was at the last step of the drag.
    Vector2 lastMousePos_;
    /// Where the dragging finger is.
    Vector2 curMousePos_;
    /// How far the camera is from the battle pose, sideways and forward.
    Vector2 curDragScreenBorder_;
    /// From the followed point of the ground to the camera.
    Vector3 cameraDir_;
};
