#pragma once

#include "engine/object/Callback.h"
#include "engine/scene/SceneObject.h"

/// The base class for moving, scaling or rotating an object to a target within `time` seconds. A controller finishes
/// one step after the object has reached the target, or in the first step if `time` is 0. If the object was destroyed,
/// the controller finishes without calling the end handler.
class LocationController {
public:
    virtual ~LocationController() = default;

    virtual void Update(float deltaTime) = 0;
    /// Finishes early. `LocationMgr` updates the controller once more and then removes it. The end handler is called
    /// only if this last update completes the move.
    void End() { finished_ = true; }
    bool IsFinished() const { return finished_; }
    const Ref<SceneObject>& bindTransform() const { return object_; }

protected:
    LocationController(Ref<SceneObject> transform, float time) : object_(transform), time_(time) {}

    /// Adds the time step and returns the progress from 0 to 1.
    float Advance(float deltaTime);
    /// Returns the next value, or nothing if `current` has reached `to` or the time is over.
    std::optional<Vector3> StepTowards(Vector3 from, Vector3 current, Vector3 to, float deltaTime);
    float TimeLeft() const { return time_ - timeLapsed_; }

private:
    Ref<SceneObject> object_;
    float time_;
    float timeLapsed_ = 0;
    bool finished_ = false;
};

/// Moves an object to a point in world space.
class MoveController : public LocationController {
public:
    MoveController(Ref<SceneObject> transform, Vector3 to, float time, Callback<> endHandler);

    void Update(float deltaTime) override;

protected:
    /// The target in world space, or nothing if it cannot be computed.
    virtual std::optional<Vector3> Target() const { return to_; }

    Vector3 to_;

private:
    Vector3 from_;
    Callback<> endHandler_;
};

/// Moves an object to a point in its parent's space, even if the parent moves. If there is no parent, finishes without
/// calling the end handler.
class MoveRootPositionController final : public MoveController {
public:
    using MoveController::MoveController;

private:
    std::optional<Vector3> Target() const override;
};

/// Scales an object to a local scale.
class ScaleController final : public LocationController {
public:
    ScaleController(Ref<SceneObject> transform, Vector3 to, float time);

    void Update(float deltaTime) override;

private:
    Vector3 from_;
    Vector3 to_;
};

/// Rotates an object to a rotation in world space.
class RotationController final : public LocationController {
public:
    RotationController(Ref<SceneObject> transform, Quaternion to, float time);

    void Update(float deltaTime) override;

private:
    Quaternion from_;
    Quaternion to_;
};
