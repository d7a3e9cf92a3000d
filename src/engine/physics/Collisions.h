#pragma once

#include <vector>

#include "engine/physics/Collider.h"

/// Queries on all running colliders, including triggers. Results reflect all earlier changes of this frame.
///
///     if (const auto hit = Collisions::NearestHit(camera->ScreenRay(finger), 500, 1 << kTileLayer)) Pick(hit->object);
///
/// A layer mask has one bit per layer. Lengths may be infinite.
class Collisions {
public:
    static constexpr int kAllLayers = -1;

    /// If two hits have the same distance, returns the collider that was created first.
    static std::optional<RayHit> NearestHit(const Ray& ray, float length = Maths::kInfinity,
                                            int layerMask = kAllLayers);
    /// One hit per collider, the nearest first.
    static std::vector<RayHit> AllHits(const Ray& ray, float length = Maths::kInfinity, int layerMask = kAllLayers);
    static std::optional<RayHit> FirstHitBetween(Vector3 from, Vector3 to, int layerMask = kAllLayers);
    /// Writes the colliders that touch the sphere to `found`, and returns how many it has written. Colliders that do
    /// not fit into `found` are left out.
    static int TouchingSphere(Vector3 center, float radius, std::span<Ref<Collider>> found, int layerMask = kAllLayers);

    /// Called by the frame loop, once per frame. Raises the events of all triggers.
    static void UpdateTriggers();

private:
    static void UpdateTrigger(Collider& trigger);
};
