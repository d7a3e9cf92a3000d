#pragma once

#include "act/motion/LocationController.h"

/// Moves, scales and rotates objects over time. The application must call `Update` once per frame.
///
///     LocationMgr::Move(actor->ActorNode(), slot, 1.5f, Bind(this, &Stage::Arrived));
///
/// A new `Move` replaces the running `Move` of the same object. The end handler of the replaced `Move` is not called.
/// The same is true for `MoveTargetPosition`, but `Move` and `MoveTargetPosition` do not replace each other. A new
/// rotation replaces the running rotation.
class LocationMgr {
public:
    using Controller = std::shared_ptr<LocationController>;

    static Controller Move(Ref<SceneObject> transform, Vector3 to, float time, Callback<> endHandler = {});
    /// `to` is in the parent's space.
    static Controller MoveTargetPosition(Ref<SceneObject> transform, Vector3 to, float time,
                                         Callback<> endHandler = {});
    /// While several controllers scale an object, the newest controller takes effect.
    static Controller ScaleTo(Ref<SceneObject> transform, Vector3 to, float time);
    /// Returns null and does nothing if the object is null or the direction is zero.
    static Controller LookRotation(Ref<SceneObject> transform, Vector3 direction, float time);
    /// Returns null and does nothing if the object is null or already at `point`.
    static Controller LookAt(Ref<SceneObject> transform, Vector3 point, float time);

    /// A controller that is added by an end handler is updated for the first time in the next call.
    static void Update();

private:
    static Controller AddController(Controller controller);
    static Controller FindIdenticalController(const LocationController& controller);
};
