#pragma once

#include <vector>

#include "engine/physics/Collider.h"

/// Questions to all running colliders, triggers included. They see every move, layer and switch made before them.
///
///     if (const auto hit = Collisions::NearestHit(camera->ScreenRay(finger), 500, 1 << kTileLayer)) Pick(hit->object);
///
/// A mask has one bit for each layer, and a length may be infinite.
class Collisions {
public:
    static constexpr int kAllLayers = -1;

    /// Of two at the same distance, the collider that was made first.
    static std::optional<RayHit> NearestHit(const Ray& ray, float length = Maths::kInfinity,
                                            int layerMask = kAllLayers);
    /// One for each collider, the nearest first.
    static std::vector<RayHit> AllHits(const Ray& ray, float length = Maths::kInfinity, int layerMask = kAllLayers);
    static std::optional<RayHit> FirstHitBetween(Vector3 from, Vector3 to, int layerMask = kAllLayers);
    /// Puts the colliders that touch the sphere into `found`, as many as fit, and tells how many it put there.
    static int TouchingSphere(Vector3 center, float radius, std::span<Ref<Collider>> found, int layerMask = kAllLayers);

    /// Called by the frame loop, once a frame.
    static void TellTriggers();

private:
    static void Tell(Collider& trigger);
};
