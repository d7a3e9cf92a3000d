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
    Ref<SceneObject> object;
    Vector3 point;
    /// The surface normal. It points to the side from which the ray came.
    Vector3 normal;
    float distance = 0;
};

/// A shape that follows its object's position, rotation and scale. `Collisions` finds colliders that are running.
/// Results are computed for the current placement at each call, so moving a collider costs nothing.
class Collider : public Component {
public:
    static void Describe(Fields& fields);
    /// Returns the running colliders in no particular order.
    static std::span<Collider* const> AllRunning();

    Collider();
    ~Collider() override;

    /// If true, the collider raises the events below for overlaps with colliders of other objects. Overlaps are checked
    /// once per frame while the game is not paused.
    bool isTrigger = false;
    CallbackList<Ref<Collider>> entered;
    /// Raised in each later frame in which the colliders still overlap.
    CallbackList<Ref<Collider>> stayed;
    /// Raised when the colliders no longer overlap or the other collider was disabled. Not raised if the other collider
    /// was destroyed or this one was disabled.
    CallbackList<Ref<Collider>> left;

    // The following functions also work while the collider is disabled.

    virtual Bounds WorldBounds() const = 0;
    /// Returns `point` itself if it is inside a box or capsule.
    virtual Vector3 ClosestPoint(Vector3 point) const;
    /// Returns the first hit within `length`. Returns nothing if the ray starts inside a box or capsule.
    virtual std::optional<RayHit> Cast(const Ray& ray, float length);
    bool Overlaps(const Collider& other) const;

protected:
    /// The shape at its current placement.
    virtual const CollisionBody& Body() const = 0;

    void WhenEnabled() override;
    void WhenDisabled() override;

    mutable std::unique_ptr<CollisionBody> body_;

private:
    friend class Collisions;

    /// Index in the list of running colliders.
    size_t index_ = 0;
    /// The colliders that this trigger overlapped at the previous check.
    std::vector<Ref<Collider>> overlapped_;
};
