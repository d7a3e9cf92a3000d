#pragma once

#include "engine/maths/Vector3.h"

namespace Qelt::Map {

enum class CameraMoveAxis { None, Horizontal, Vertical, All };

/// A lower one runs earlier, and has its way.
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
    /// An earlier action that is enabled and owns an axis on which this one moves disables it, unless it ignores that.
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

    /// Whether code has asked for it and not the player.
    bool isCommanded() const {
        return updateOrder <= Order::MoveToTargetStraight || updateOrder == Order::FollowTarget;
    }

    /// In every frame, with where the earlier actions want the camera, so that the action can enable itself.
    virtual void Update(Vector3 /*cameraPosition*/) {}
    /// Asked only while it is enabled.
    virtual Vector3 GetTargetPosition() = 0;
    /// It was enabled when the frame began, and has finished.
    virtual void OnFinish() {}
    /// It was enabled, and an earlier action has disabled it, or its map or the camera is gone.
    virtual void OnInterrupt() {}
    /// The manager lets go of it. None of its own actions holds anything.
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
