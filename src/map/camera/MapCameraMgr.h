#pragma once

#include <memory>
#include <typeinfo>

#include "engine/graphics/Camera.h"
#include "map/camera/CameraAction.h"
#include "map/camera/CameraStatistics.h"
#include "map/camera/MapCameraSetting.h"
#include "map/touch/GestureManager.h"

namespace Qelt::Map {

/// Controls the map's camera by actions, such as a drag or a zoom. In each frame, the actions choose a position for the
/// camera root, which is the camera's parent object. The manager clamps this position to the map and notifies the
/// listener, which must move the root. Local actions move the camera relative to its root. A function that starts an
/// action does nothing if that action was not added.
class MapCameraMgr {
public:
    /// Arguments: the look-at point on the ground, the camera's height and the zoom.
    using PositionListener = Callback<Vector3, float, float>;
    using Arrival = Callback<>;

    /// Uses the camera of the root's child "MainCamera". Does nothing while the previous camera exists.
    static void Init(Ref<SceneObject> cameraRoot);
    static void Uninit();
    /// Call this once a frame while there is a map.
    static void Update();
    /// Stops the global actions without calling their callbacks. Call this before the map is unloaded.
    static void Stop();

    static Ref<SceneObject> MapCameraRoot();
    static Ref<Camera> MapCamera();
    /// The camera's height after the last move.
    static float currentCameraHeight();
    /// The camera's height before the last move.
    static float lastCameraHeight();
    /// The position of the camera root. During an update, the position that the actions have chosen so far.
    static Vector3 updatedCameraPosition();
    /// True during an update if code, such as `MoveCameraToTarget`, has moved the camera. False if only the player has
    /// moved the camera.
    static bool isCommanded();
    static const CameraStatistics& statistics();

    /// The camera's minimum height. Changes when the look-at point enters or leaves a city.
    static inline float currentMinimumHeight = 0;
    static inline bool clampBorder = true;
    static inline bool isMovingToTarget = false;
    static inline bool enableUpdateClipPlane = true;

    static const MapCameraSetting& cameraSetting();
    /// Not affected by `UseFTECameraSetting`.
    static Ref<KeepScaleConfig> buildingScaleConfig();
    static void UseFTECameraSetting(bool use);
    /// Returns 0 if the present camera settings do not contain this name.
    static float GetCameraHeight(std::string_view cameraSettingName);
    static float GetCameraZoom(std::string_view cameraSettingName);

    static void SetCameraPositionChangingListener(PositionListener listener);
    static void UnsetCameraPositionChangingListener() { SetCameraPositionChangingListener(nullptr); }
    static void RegisterTapGestureCallback(GestureManager::Listener callback);
    static void UnregisterTapGestureCallback(const GestureManager::Listener& callback);

    /// Does nothing if there is an action of the same class. Must not be called during `Update`.
    static void AddGlobalAction(std::shared_ptr<CameraAction> action);
    static void AddLocalAction(std::shared_ptr<CameraAction> action);

    /// Returns the action of exactly this class, or null.
    template <class Action>
    static Action* GetGlobalAction() {
        return static_cast<Action*>(FindGlobalAction(typeid(Action)));
    }

    template <class Action>
    static Action* GetLocalAction() {
        return static_cast<Action*>(FindLocalAction(typeid(Action)));
    }

    // Disable the actions that move along `ownedAxis`, beginning with the action at `startIndex`. Actions with
    // `ignoreAxis` are skipped.

    static void DisableGlobalActions(int startIndex, CameraMoveAxis ownedAxis);
    static void DisableLocalActions(int startIndex, CameraMoveAxis ownedAxis);
    static Vector3 ClampPosition(Vector3 target, bool narrowed);

    static void EnableCameraDrag(bool enable);
    static void EnableCameraZoom(bool enable);
    static void SetScrollHeightLimit(bool hasLimit);
    static void BlockOtherActionsWhenCameraMoveToTarget(bool block);

    // The following functions move the camera. `targetPos` is a position of the camera root, while x and z are a
    // look-at point. Durations are in seconds.

    static void MoveCameraToTargetInstantly(Vector3 targetPos, Arrival onCameraReachTarget);
    /// Slides horizontally, then zooms. Does not replace a running move of this kind, unless `forceMoving` is true.
    static void MoveCameraToTarget(Vector3 targetPos, float moveDuration, float zoomDuration,
                                   Arrival onCameraReachTarget, bool forceMoving, bool clampToBorder);
    static void MoveCameraToTarget(float lookAtPosX, float lookAtPosZ, float zoom, float moveDuration,
                                   float zoomDuration, Arrival onCameraReachTarget, bool forceMoving,
                                   bool clampToBorder);
    static void MoveCameraToTarget(float lookAtPosX, float lookAtPosZ, std::string_view cameraSettingName,
                                   float moveDuration, float zoomDuration, Arrival onCameraReachTarget,
                                   bool forceMoving, bool clampToBorder);
    static void MoveCameraToTarget(float x, float z, float duration, Arrival onCameraReachTarget, bool forceMoving,
                                   bool clampToBorder);
    /// Slides horizontally, then moves straight to the target position.
    static void MoveCameraStraightToTarget(float lookAtX, float lookAtZ, std::string_view cameraSettingName,
                                           float moveDuration, float zoomDuration, Arrival onCameraReachTarget,
                                           bool clampToBorder);
    /// Zooms, then slides horizontally.
    static void MoveCameraToTargetRev(float lookAtPosX, float lookAtPosZ, float zoom, float moveDuration,
                                      float zoomDuration, Arrival onCameraReachTarget);
    static void MoveCameraToTargetRev(float lookAtPosX, float lookAtPosZ, std::string_view cameraSettingName,
                                      float moveDuration, float zoomDuration, Arrival onCameraReachTarget);
    /// Changes the camera's height, z position and pitch. `zDistance` is relative to the present position.
    static void StartCurveZoom(float zDistance, float targetHeight, float targetAngle, float duration,
                               Arrival onReachTarget);

    /// Follows a point until `StopFollowTarget` is called, or until a drag, a zoom or another move starts.
    static void StartFollowTarget(float x, float z, float catchDuration);
    static void StartFollowTarget(float x, float y, float z, float catchDuration, float lookAtHeight);
    static void UpdateFollowTarget(float x, float z) { UpdateFollowTarget(x, 0, z, 0); }
    /// If `lookAtHeight` is 0, the camera keeps its height above the point.
    static void UpdateFollowTarget(float x, float y, float z, float lookAtHeight);
    static void StopFollowTarget();
    static bool IsFollowing();

    /// Lets the camera rise while the player moves the view away from `targetCenter`.
    static void EnableChangeCameraHeight(Vector3 targetCenter, float startDistance, float highestCameraHeight,
                                         float xzDistanceAndHeightRatio, float cameraRisingSpeed);
    static void DisableChangeCameraHeight();
    static void SetCameraHeightChangeTargetHeight(float height);

    static void Shake(float duration, float range, float speed);

private:
    static CameraAction* FindGlobalAction(const std::type_info& type);
    static CameraAction* FindLocalAction(const std::type_info& type);
    static void MoveCamera(Vector3 cameraTargetPos, bool narrowed);
};

}  // namespace Qelt::Map
