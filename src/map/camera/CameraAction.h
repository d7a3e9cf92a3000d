#pragma once

#include "engine/maths/Vector3.h"

namespace Qelt::Map {

enum class CameraMoveAxis { None, Horizontal, Vertical, All };

/// An action of a lower order runs earlier, and has its way.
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

/// One reason for the camera to move. It is finished, enabled, or merely disabled: stopped without having finished.
class CameraAction {
public:
    using Order = CameraActionUpdateOrder;

    explicit CameraAction(Order order) : updateOrder(order) {}
    virtual ~CameraAction() = default;

    const Order updateOrder;
    bool affectViewCenter = true;
    /// The axes on which the action moves. An earlier action that is enabled and owns one of them disables it, unless
    /// it has `ignoreAxis`.
    CameraMoveAxis moveAxis = CameraMoveAxis::All;
    CameraMoveAxis ownAxis = CameraMoveAxis::All;
    bool ignoreAxis = false;
    /// For one frame, no later action runs.
    bool blockOtherActions = false;

    bool enabled() const { return activity_ == Activity::Enabled; }
    bool isFinished() const { return activity_ == Activity::Finished; }
    void Enable() { activity_ = Activity::Enabled; }
    void Disable() { activity_ = enabled() ? Activity::Disabled : activity_; }
    void Finish() { activity_ = Activity::Finished; }

    /// Whether code has asked for the move, and not the player.
    bool isCommanded() const {
        return updateOrder <= Order::MoveToTargetStraight || updateOrder == Order::FollowTarget;
    }

    /// Called in every frame, with where the earlier actions want the camera, so that the action can enable itself.
    virtual void Update(Vector3 /*cameraPosition*/) {}
    /// Asked only while it is enabled.
    virtual Vector3 GetTargetPosition() = 0;
    /// Called when the action has finished, and was enabled when the frame began.
    virtual void OnFinish() {}
    /// Called when an earlier action has disabled the enabled one, or its map or the camera is gone.
    virtual void OnInterrupt() {}
    /// Called when the manager lets go of the action. None of the map's own actions holds anything.
    virtual void OnDestroy() {}

private:
    enum class Activity { Finished, Enabled, Disabled };

    Activity activity_ = Activity::Finished;
};

struct ComapreCameraAction {
    /// Negative if `a` runs before `b`.
    static int Compare(const CameraAction& a, const CameraAction& b) {
        return static_cast<int>(a.updateOrder) - static_cast<int>(b.updateOrder);
    }
};

/// How much of `duration` is over, from 0 to 1; all of it, if it takes no time.
inline float ShareOf(float elapsed, float duration) { return duration > 0 ? Maths::Clamp01(elapsed / duration) : 1; }

}  // namespace Qelt::Map
