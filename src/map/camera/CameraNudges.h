#pragma once

#include "map/camera/CameraAction.h"

// The actions that come last, and change a little where the others have put the camera.
namespace Qelt::Map {

/// Lifts the camera while the player moves the view away from a centre, and the least height with it. It ends at its
/// highest, however the camera has come there.
class CameraHeightChange final : public CameraAction {
public:
    CameraHeightChange() : CameraAction(Order::ChangeCameraHeight) { ignoreAxis = true; }

    /// Beyond `startDistance`, each unit outwards adds `xzDistanceAndHeightRatio` to the height that it rises to.
    void StartMoving(Vector3 center, float startDistance, float highestCameraHeight, float xzDistanceAndHeightRatio,
                     float cameraRisingSpeed);
    void SetTargetHeight(float height) { targetHeight_ = height; }
    void StopMoving() { Finish(); }

    void Update(Vector3 cameraPosition) override;
    Vector3 GetTargetPosition() override;

private:
    Vector3 position_;
    Vector2 center_;
    float startDistance_ = 0;
    float highest_ = 0;
    float heightPerDistance_ = 0;
    float risingSpeed_ = 0;
    float targetHeight_ = 0;
};

/// Has a low camera that the player moves climb over the colliders of the layer "camera_collider".
class CameraCollisionResolve final : public CameraAction {
public:
    /// Feels for a surface in one direction.
    struct Trigger {
        /// Of any length.
        Vector3 direction;
        float length = 40;

        /// The surface's rise for each unit: 0 for none, and -1 for an upright wall.
        float GetColliderSlope(Vector3 position, int layerMask) const;
    };

    CameraCollisionResolve() : CameraAction(Order::CollisionResolve) {}

    void Update(Vector3 cameraPosition) override;
    Vector3 GetTargetPosition() override { return proposal_; }

private:
    void FeelSlope(Vector3 cameraPosition);

    Vector3 proposal_;
    bool isTouching_ = false;
    /// Of the surface last felt.
    float slope_ = 0;
};

/// Lets the keys A and D jump sideways.
class CameraKeyboardMovement final : public CameraAction {
public:
    CameraKeyboardMovement() : CameraAction(Order::KeyboardMovement) {}

    void Update(Vector3 cameraPosition) override;
    Vector3 GetTargetPosition() override { return proposal_; }

private:
    Vector3 proposal_;
};

/// A local action: the camera darts between random points `range` beside its root, and then comes back.
class CameraShake final : public CameraAction {
public:
    CameraShake() : CameraAction(Order::Shake) {}

    void StartShaking(float duration, float range, float speed);
    Vector3 GetOffset() const;

    void Update(Vector3 cameraPosition) override;
    Vector3 GetTargetPosition() override { return offset_; }

private:
    float secondsLeft_ = 0;
    float range_ = 0;
    float speed_ = 0;
    Vector3 offset_;
    Vector3 targetOffset_;
    bool isBack_ = false;
};

}  // namespace Qelt::Map
