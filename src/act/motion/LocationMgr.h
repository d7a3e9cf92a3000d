#pragma once

#include "act/motion/LocationController.h"

/// Moves, scales and rotates objects over time. A host must call `Update` once per frame.
///
///     LocationMgr::Move(actor->ActorNode(), slot, 1.5f, Bind(this, &Stage::Arrived));
///
/// A new move or rotation replaces the running one of its kind on the same object, without calling its end handler.
class LocationMgr {
public:
    using Controller = std::shared_ptr<LocationController>;

    static Controller Move(Ref<SceneObject> transform, Vector3 to, float time, Callback<> endHandler = {});
    /// `to` is in the parent's space.
    static Controller MoveTargetPosition(Ref<SceneObject> transform, Vector3 to, float time,
                                         Callback<> endHandler = {});
    /// Replaces nothing: if two controllers scale an object, the later one takes effect.
    static Controller ScaleTo(Ref<SceneObject> transform, Vector3 to, float time);
    /// Returns null and does nothing if the object is null or the direction is zero.
    static Controller LookRotation(Ref<SceneObject> transform, Vector3 direction, float time);
    /// Returns null and does nothing if the object is null or already at `point`.
    static Controller LookAt(Ref<SceneObject> transform, Vector3 point, float time);

    /// A controller that an end handler adds is first updated in the next call.
    static void Update();

private:
    static Controller AddController(Controller controller);
    static Controller FindIdenticalController(const LocationController& controller);
};
