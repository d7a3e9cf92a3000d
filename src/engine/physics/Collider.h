#pragma once

#include <memory>
#include <optional>
#include <span>

#include "engine/maths/Bounds.h"
#include "engine/object/CallbackList.h"
#include "engine/scene/Component.h"

class Collider;
class CollisionBody;

struct RayHit {
    Ref<Collider> collider;
    /// The collider's object.
    Ref<SceneObject> object;
    Vector3 point;
    /// Of the surface, on the side that the ray came from.
    Vector3 normal;
    float distance = 0;
};

/// A shape that moves, turns and scales with its object, for `Collisions` to find while it is running. Nothing is
/// worked out until somebody asks, so moving one costs nothing, and every answer is of this very moment.
class Collider : public Component {
public:
    static void Describe(Fields& fields);
    /// In no particular order.
    static std::span<Collider* const> AllRunning();

    Collider();
    ~Collider() override;

    /// A trigger that is listened to tells, in each frame of game time, which other colliders it overlaps.
    bool isTrigger = false;
    CallbackList<Ref<Collider>> entered;
    /// Raised in every frame after that of `entered`.
    CallbackList<Ref<Collider>> stayed;
    /// Raised also for a collider that was switched off, but not for one that was destroyed.
    CallbackList<Ref<Collider>> left;

    // These answer also while the collider is switched off.
    virtual Bounds WorldBounds() const = 0;
    /// The point itself if it lies inside a box or capsule.
    virtual Vector3 ClosestPoint(Vector3 point) const;
    /// Where the ray enters. One that starts inside a box or capsule does not hit it.
    virtual std::optional<RayHit> Cast(const Ray& ray, float length);
    bool Overlaps(const Collider& other) const;

protected:
    /// The shape as it is now, at the object's place.
    virtual const CollisionBody& Body() const = 0;

    void WhenEnabled() override;
    void WhenDisabled() override;

    mutable std::unique_ptr<CollisionBody> body_;

private:
    friend class Collisions;

    /// Among the running colliders.
    size_t place_ = 0;
    /// What a trigger overlapped at the last step.
    std::vector<Ref<Collider>> inside_;
};
