/*
 * Answers ray and sphere queries by testing the running colliders one after another, and turns
 * changes in overlap into trigger events. `UpdateTriggers` picks the triggers that have listeners,
 * and `UpdateTrigger` compares their present overlaps with those stored at the previous check.
 * Colliders are gathered into lists before any event is raised, because listeners may disable or
 * destroy them.
 */
#include "engine/physics/Collisions.h"

#include <algorithm>

#include "engine/loop/Time.h"
#include "engine/physics/CollisionBody.h"
#include "engine/scene/SceneObject.h"

namespace {

using ColliderRefs = std::vector<Ref<Collider>>;

// A mask of 8, binary 1000, lets only layer 3 pass. The layer must be from 0 to 31 for the shift
// to be valid.
bool IsInMask(const Collider& collider, int layerMask) { return (layerMask >> collider.Owner().Layer()) & 1; }

/// Returns the running colliders that pass the test. They are sorted by creation, so that the result does not depend on
/// the order in which they were enabled.
template <class Test>
ColliderRefs RunningWhere(const Test& test) {
    ColliderRefs found;
    for (Collider* collider : Collider::AllRunning()) {
        if (test(*collider)) found.emplace_back(collider);
    }
    std::ranges::sort(found, {}, &ObjectRef::InstanceId);
    return found;
}

bool IsTriggerWithListeners(const Collider& collider) {
    return collider.isTrigger && !(collider.entered.IsEmpty() && collider.stayed.IsEmpty() && collider.left.IsEmpty());
}

bool IsAmong(const ColliderRefs& colliders, const Ref<Collider>& collider) {
    return std::ranges::count(colliders, collider.InstanceId(), &ObjectRef::InstanceId) > 0;
}

}  // namespace

std::optional<RayHit> Collisions::NearestHit(const Ray& ray, float length, int layerMask) {
    const std::vector<RayHit> hits = AllHits(ray, length, layerMask);
    return hits.empty() ? std::nullopt : std::optional(hits.front());
}

std::vector<RayHit> Collisions::AllHits(const Ray& ray, float length, int layerMask) {
    std::vector<RayHit> hits;
    for (Collider* collider : Collider::AllRunning()) {
        if (!IsInMask(*collider, layerMask)) continue;
        if (const std::optional<RayHit> hit = collider->Cast(ray, length)) hits.push_back(*hit);
    }
    // The list of running colliders changes its order when one is disabled, so equal distances are
    // ordered by id to keep the result stable.
    std::ranges::sort(hits, {}, [](const RayHit& hit) { return std::pair(hit.distance, hit.collider.InstanceId()); });
    return hits;
}

std::optional<RayHit> Collisions::FirstHitBetween(Vector3 from, Vector3 to, int layerMask) {
    // Two equal points give the ray no direction.
    return from == to ? std::nullopt : NearestHit(Ray::Through(from, to), Distance(from, to), layerMask);
}

int Collisions::TouchingSphere(Vector3 center, float radius, std::span<Ref<Collider>> found, int layerMask) {
    const std::unique_ptr<CollisionBody> sphere = CollisionBody::Capsule(radius, 0);
    sphere->Place(center, Quaternion::Identity());
    const ColliderRefs touching = RunningWhere([&](const Collider& collider) {
        // The cheap tests come first, so that the exact shape test runs only for colliders whose
        // bounds reach the sphere.
        return IsInMask(collider, layerMask) &&
               Distance(collider.WorldBounds().ClosestPoint(center), center) <= radius &&
               collider.Body().Touches(*sphere);
    });
    const size_t count = std::min(touching.size(), found.size());
    std::copy_n(touching.begin(), count, found.begin());
    return static_cast<int>(count);
}

void Collisions::UpdateTriggers() {
    // The stored overlaps stay untouched while no time passes, so the next check compares with the
    // state before the pause.
    if (Time::Delta() <= 0) return;
    for (const Ref<Collider>& trigger : RunningWhere(IsTriggerWithListeners)) {
        // A listener of an earlier trigger may have destroyed or disabled this one.
        if (trigger && trigger->IsRunning()) UpdateTrigger(*trigger);
    }
}

void Collisions::UpdateTrigger(Collider& trigger) {
    // Leaving out the trigger's own object also leaves out the trigger itself.
    const ColliderRefs now = RunningWhere(
        [&](const Collider& other) { return &other.Owner() != &trigger.Owner() && trigger.Overlaps(other); });
    // Stored before any event is raised. If a listener disables the trigger, `WhenDisabled` clears
    // the list, and a later assignment would fill it again.
    const ColliderRefs before = std::exchange(trigger.overlapped_, now);
    // An earlier listener may have destroyed `other` or disabled the trigger.
    const auto raise = [&](const CallbackList<Ref<Collider>>& event, const Ref<Collider>& other) {
        if (other && trigger.IsRunning()) event.Invoke(other);
    };
    for (const Ref<Collider>& other : before) {
        if (!IsAmong(now, other)) raise(trigger.left, other);
    }
    for (const Ref<Collider>& other : now) raise(IsAmong(before, other) ? trigger.stayed : trigger.entered, other);
}
