#pragma once

#include "engine/maths/Vector3.h"

namespace Qelt::Map {

enum class CameraMoveAxis { None, Horizontal, Vertical, All };

/// Actions run in this order. An earlier action can disable later actions.
enum class CameraActionUpdateOrder {
    CurveZoom,
    MoveToTargetInstantly,
    MoveToTarget,
    MoveToTargetRev,
    MoveToTargetStraight,
    MayaZoom,
    Scroll,
    Drag,
    Zoom,
    FollowTarget,
    ChangeCameraHeight,
    CollisionResolve,
    KeyboardMovement,
    Shake,
};

/// The base of camera actions, such as a drag or a zoom. An action is finished, enabled or disabled. Disabled means
/// that the action was stopped before it finished.
class CameraAction {
public:
    using Order = CameraActionUpdateOrder;

    /// Whether the player or a function call moves the camera.
    enum class Source { Player, Code };

    explicit CameraAction(Order order, Source source = Source::Player) : updateOrder(order), source_(source) {}
    virtual ~CameraAction() = default;

    const Order updateOrder;
    bool affectViewCenter = true;
    /// The axes along which the action moves the camera.
    CameraMoveAxis moveAxis = CameraMoveAxis::All;
    /// While the action is enabled, it disables later actions that move the camera along these axes.
    CameraMoveAxis ownAxis = CameraMoveAxis::All;
    /// If true, the `ownAxis` of earlier actions does not disable this action.
    bool ignoreAxis = false;
    /// If true, the next update skips the later actions and resets this flag.
    bool blockOtherActions = false;

    bool enabled() const { return activity_ == Activity::Enabled; }
    bool isFinished() const { return activity_ == Activity::Finished; }
    void Enable() { activity_ = Activity::Enabled; }
    void Disable() { activity_ = enabled() ? Activity::Disabled : activity_; }
    void Finish() { activity_ = Activity::Finished; }

    bool isCommanded() const { return source_ == Source::Code; }

    /// Called in each frame with the position that the earlier actions have chosen. An override may enable the action.
    virtual void Update(Vector3 /*cameraPosition*/) {}
    /// Returns the new position of the camera root. A local action returns the camera's new position relative to the
    /// root instead. Called only while the action is enabled.
    virtual Vector3 GetTargetPosition() = 0;
    /// Called when an update finishes the action. Not called if the same update has also enabled the action.
    virtual void OnFinish() {}
    /// Called when the manager stops an enabled action, for example because an earlier action owns its axis or the map
    /// is unloaded.
    virtual void OnInterrupt() {}
    /// Called when the manager removes the action.
    virtual void OnDestroy() {}

private:
    enum class Activity { Finished, Enabled, Disabled };

    Source source_;
    Activity activity_ = Activity::Finished;
};

struct ComapreCameraAction {
    /// Returns a negative number if `a` runs before `b`.
    static int Compare(const CameraAction& a, const CameraAction& b) {
        return static_cast<int>(a.updateOrder) - static_cast<int>(b.updateOrder);
    }
};

inline float ShareOf(float elapsed, float duration) { return duration > 0 ? Maths::Clamp01(elapsed / duration) : 1; }

}  // namespace Qelt::Map
