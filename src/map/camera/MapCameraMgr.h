#pragma once

#include <memory>
#include <typeinfo>

#include "engine/graphics/Camera.h"
#include "map/camera/CameraAction.h"
#include "map/camera/CameraStatistics.h"
#include "map/camera/MapCameraSetting.h"
#include "map/touch/GestureManager.h"

namespace Qelt::Map {

/// Steers the map's camera. In each frame the actions, in their order, say where they want the camera root; the result
/// is kept within the map and given to the listener, which is the one that moves the root. Local actions offset the
/// camera from its root. A command whose action is not there does nothing.
class MapCameraMgr {
public:
    /// Called with the point of the ground to look at, the camera's height and the zoom.
    using PositionListener = Callback<Vector3, float, float>;
    using Arrival = Callback<>;

    /// The camera is on the root's child "MainCamera". Nothing happens while an earlier camera lives.
    static void Init(Ref<SceneObject> cameraRoot);
    static void Uninit();
    /// Called once a frame. Needs a map.
    static void Update();
    /// Ends all moves where they are and tells nobody, as their map is going.
    static void Stop();

    static Ref<SceneObject> MapCameraRoot();
    static Ref<Camera> MapCamera();
    /// The height after the latest move.
    static float currentCameraHeight();
    /// The height before the latest move.
    static float lastCameraHeight();
    /// Where the actions so far in this frame want the root; between updates, where it is.
    static Vector3 updatedCameraPosition();
    /// Whether a command, and not only the player, has moved the camera so far in this frame.
    static bool isCommanded();
    static const CameraStatistics& statistics();

    /// No move takes the camera lower, not even a commanded one. A city lowers it while the view's centre is inside.
    static inline float currentMinimumHeight = 0;
    static inline bool clampBorder = true;
    static inline bool isMovingToTarget = false;
    static inline bool enableUpdateClipPlane = true;

    static const MapCameraSetting& cameraSetting();
    /// That of the normal camera setting, whichever is in use.
    static Ref<KeepScaleConfig> buildingScaleConfig();
    static void UseFTECameraSetting(bool use);
    /// 0 for a name that the setting in use does not have.
    static float GetCameraHeight(std::string_view cameraSettingName);
    static float GetCameraZoom(std::string_view cameraSettingName);

    static void SetCameraPositionChangingListener(PositionListener listener);
    static void UnsetCameraPositionChangingListener() { SetCameraPositionChangingListener(nullptr); }
    static void RegisterTapGestureCallback(GestureManager::Listener callback);
    static void UnregisterTapGestureCallback(const GestureManager::Listener& callback);

    /// A second action of the same class is refused. Not to be called from within `Update`.
    static void AddGlobalAction(std::shared_ptr<CameraAction> action);
    static void AddLocalAction(std::shared_ptr<CameraAction> action);

    /// The action of exactly that class, or null.
    template <class Action>
    static Action* GetGlobalAction() {
        return static_cast<Action*>(FindGlobalAction(typeid(Action)));
    }

    template <class Action>
    static Action* GetLocalAction() {
        return static_cast<Action*>(FindLocalAction(typeid(Action)));
    }

    // Disables the actions from that place in the order on which move on such an axis, unless they have `ignoreAxis`.
    static void DisableGlobalActions(int startIndex, CameraMoveAxis ownedAxis);
    static void DisableLocalActions(int startIndex, CameraMoveAxis ownedAxis);
    static Vector3 ClampPosition(Vector3 target, bool narrowed);

    static void EnableCameraDrag(bool enable);
    static void EnableCameraZoom(bool enable);
    static void SetScrollHeightLimit(bool hasLimit);
    static void BlockOtherActionsWhenCameraMoveToTarget(bool block);

    // Moves. A `targetPos` is one of the camera root; x and z are of the ground to look at. Durations are seconds.
    static void MoveCameraToTargetInstantly(Vector3 targetPos, Arrival onCameraReachTarget);
    /// Slides, then zooms. A move that is under way gives way only to `forceMoving`.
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
    /// Slides, then slides up or down.
    static void MoveCameraStraightToTarget(float lookAtX, float lookAtZ, std::string_view cameraSettingName,
                                           float moveDuration, float zoomDuration, Arrival onCameraReachTarget,
                                           bool clampToBorder);
    /// Zooms, then slides.
    static void MoveCameraToTargetRev(float lookAtPosX, float lookAtPosZ, float zoom, float moveDuration,
                                      float zoomDuration, Arrival onCameraReachTarget);
    static void MoveCameraToTargetRev(float lookAtPosX, float lookAtPosZ, std::string_view cameraSettingName,
                                      float moveDuration, float zoomDuration, Arrival onCameraReachTarget);
    /// Takes the camera to another height and pitch.
    static void StartCurveZoom(float zDistance, float targetHeight, float targetAngle, float duration,
                               Arrival onReachTarget);

    /// Follows the point until it is told to stop, or the player or a move takes over.
    static void StartFollowTarget(float x, float z, float catchDuration);
    static void StartFollowTarget(float x, float y, float z, float catchDuration, float lookAtHeight);
    static void UpdateFollowTarget(float x, float z) { UpdateFollowTarget(x, 0, z, 0); }
    /// A `lookAtHeight` of 0 keeps the present one.
    static void UpdateFollowTarget(float x, float y, float z, float lookAtHeight);
    static void StopFollowTarget();
    static bool IsFollowing();

    /// Lets the camera rise as the view leaves a centre.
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
