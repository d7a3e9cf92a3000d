#pragma once

#include "act/motion/LocationController.h"

/// Moves, scales and turns objects over time. Nothing happens unless a host calls `Update` once a frame.
///
///     LocationMgr::Move(actor->ActorNode(), slot, 1.5f, Bind(this, &Stage::Arrived));
///
/// A move or turn replaces the running one of its kind on the same object, whose end handler is then never called.
class LocationMgr {
public:
    using Controller = std::shared_ptr<LocationController>;

    static Controller Move(Ref<SceneObject> transform, Vector3 to, float time, Callback<> endHandler = {});
    /// `to` is in the space of the object's parent.
    static Controller MoveTargetPosition(Ref<SceneObject> transform, Vector3 to, float time,
                                         Callback<> endHandler = {});
    /// Replaces nothing: of two on one object, the later writes last.
    static Controller ScaleTo(Ref<SceneObject> transform, Vector3 to, float time);
    /// Null, and nothing is done, without an object or a direction.
    static Controller LookRotation(Ref<SceneObject> transform, Vector3 direction, float time);
    /// Null, and nothing is done, without an object or for the point where it stands.
    static Controller LookAt(Ref<SceneObject> transform, Vector3 point, float time);

    /// What an end handler starts takes its first step in the next call.
    static void Update();

private:
    static Controller AddController(Controller controller);
    static Controller FindIdenticalController(const LocationController& controller);
};
