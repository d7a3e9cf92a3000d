#pragma once

#include "engine/object/Callback.h"
#include "engine/scene/SceneObject.h"

/// Takes an object from where it was at the construction to a target, evenly over `time` seconds; without time, at the
/// first step. It finishes one step after it has arrived, or silently when the object is gone.
class LocationController {
public:
    virtual ~LocationController() = default;

    virtual void Update(float deltaTime) = 0;
    /// `LocationMgr` still gives it one step before it lets go.
    void End() { finished_ = true; }
    bool IsFinished() const { return finished_; }
    const Ref<SceneObject>& bindTransform() const { return object_; }

protected:
    LocationController(Ref<SceneObject> transform, float time) : object_(transform), time_(time) {}

    /// Lets the time pass, and gives the share of the way that is then done.
    float Advance(float deltaTime);
    /// The next value between the two; nothing once `current` is at `to` or the time is over.
    std::optional<Vector3> StepTowards(Vector3 from, Vector3 current, Vector3 to, float deltaTime);
    float TimeLeft() const { return time_ - timeLapsed_; }

private:
    Ref<SceneObject> object_;
    float time_;
    float timeLapsed_ = 0;
    bool finished_ = false;
};

/// Moves an object to a point in the world.
class MoveController : public LocationController {
public:
    MoveController(Ref<SceneObject> transform, Vector3 to, float time, Callback<> endHandler);

    void Update(float deltaTime) override;

protected:
    /// The point in the world to go to; nothing if there is no way to tell.
    virtual std::optional<Vector3> Target() const { return to_; }

    Vector3 to_;

private:
    Vector3 from_;
    Callback<> endHandler_;
};

/// Moves an object to a point in the space of its parent, which may move meanwhile. Without a parent it finishes
/// silently.
class MoveRootPositionController final : public MoveController {
public:
    using MoveController::MoveController;

private:
    std::optional<Vector3> Target() const override;
};

/// Brings an object to a local scale.
class ScaleController final : public LocationController {
public:
    ScaleController(Ref<SceneObject> transform, Vector3 to, float time);

    void Update(float deltaTime) override;

private:
    Vector3 from_;
    Vector3 to_;
};

/// Turns an object to a rotation in the world.
class RotationController final : public LocationController {
public:
    RotationController(Ref<SceneObject> transform, Quaternion to, float time);

    void Update(float deltaTime) override;

private:
    Quaternion from_;
    Quaternion to_;
};
