#include "engine/physics/Collider.h"

#include "base/Immortal.h"
#include "engine/physics/CollisionBody.h"
#include "engine/scene/SceneObject.h"

namespace {

/// A disabled collider is removed, and every component is disabled before it is destroyed. The pointers are therefore
/// always valid.
Immortal<std::vector<Collider*>> gRunningColliders;

}  // namespace

void Collider::Describe(Fields& fields) { fields.Field("isTrigger", &Collider::isTrigger); }

std::span<Collider* const> Collider::AllRunning() { return *gRunningColliders; }

Collider::Collider() = default;

Collider::~Collider() = default;

Vector3 Collider::ClosestPoint(Vector3 point) const { return Body().ClosestPoint(point); }

std::optional<RayHit> Collider::Cast(const Ray& ray, float length) {
    // Tests only the part of the ray inside the bounds, because long or infinite rays would be inexact.
    constexpr float kLeeway = 0.05f;
    Bounds around = WorldBounds();
    around.size += Vector3::One() * kLeeway;
    const std::optional<float> from = around.Raycast(ray);
    if (!from || *from >= length) return std::nullopt;
    const auto entry = Body().Cast(ray, *from, std::min(length, *from + around.size.Length()));
    if (!entry || entry->distance <= 0) return std::nullopt;
    return RayHit{this, Owner(), ray.PointAt(entry->distance), entry->normal, entry->distance};
}

bool Collider::Overlaps(const Collider& other) const {
    return WorldBounds().Intersects(other.WorldBounds()) && Body().Touches(other.Body());
}

void Collider::WhenEnabled() {
    std::vector<Collider*>& all = *gRunningColliders;
    index_ = all.size();
    all.push_back(this);
}

void Collider::WhenDisabled() {
    std::vector<Collider*>& all = *gRunningColliders;
    all[index_] = all.back();
    all.back()->index_ = index_;
    all.pop_back();
    overlapped_.clear();
}
