#pragma once

#include "map/camera/CameraAction.h"

// Actions that run last and adjust the position that the other actions have chosen.
namespace Qelt::Map {

/// Raises the camera, and its minimum height, while the player moves the view away from a centre. Finishes when the
/// camera is at or above `highestCameraHeight`.
class CameraHeightChange final : public CameraAction {
public:
    CameraHeightChange() : CameraAction(Order::ChangeCameraHeight) { ignoreAxis = true; }

    /// Beyond `startDistance` the camera rises by `xzDistanceAndHeightRatio` per unit of distance.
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

/// While the player moves a low camera, raises the camera over the colliders of the layer "camera_collider".
class CameraCollisionResolve final : public CameraAction {
public:
    /// Searches for a surface in one direction.
    struct Trigger {
        /// Need not be normalized.
        Vector3 direction;
        float length = 40;

        /// Returns the slope of the surface, or -1 if the surface is vertical. Returns 0 if the surface is horizontal
        /// or there is none.
        float GetColliderSlope(Vector3 position, int layerMask) const;
    };

    CameraCollisionResolve() : CameraAction(Order::CollisionResolve) {}

    void Update(Vector3 cameraPosition) override;
    Vector3 GetTargetPosition() override { return proposal_; }

private:
    void MeasureSlope(Vector3 cameraPosition);

    Vector3 proposal_;
    bool isTouching_ = false;
    /// The slope that was found last. Also used if the camera touches a collider, but no slope is found.
    float slope_ = 0;
};

/// The keys A and D move the camera sideways in large steps.
class CameraKeyboardMovement final : public CameraAction {
public:
    CameraKeyboardMovement() : CameraAction(Order::KeyboardMovement) {}

    void Update(Vector3 cameraPosition) override;
    Vector3 GetTargetPosition() override { return proposal_; }

private:
    Vector3 proposal_;
};

/// A local action: moves the camera between random points at the distance `range` from its root, and then back.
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
    bool hasReturned_ = false;
};

}  // namespace Qelt::Map
