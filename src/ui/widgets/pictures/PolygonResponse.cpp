/*
 * Finds which polygon on the ground lies under a given point. Each collider projects its corners
 * through the main camera onto the ground and keeps the result with a bounding circle. Enabling a
 * collider registers it with the manager and marks its projection as stale; the next EachFrame
 * then recalculates it. A lookup goes through the colliders in order of registration, tries the
 * circle first and runs the exact polygon test only if that succeeds.
 */
#include "ui/widgets/pictures/PolygonResponse.h"

#include <algorithm>

#include "base/Immortal.h"
#include "engine/graphics/Camera.h"
#include "engine/maths/Plane.h"
#include "engine/scene/SceneObject.h"

namespace Qelt::UI {

REGISTER_TYPE(PolygonResponseCollider);

namespace {

/// Returns true if `crosses` returns true for an odd number of edges. `crosses` receives the two corners of an edge.
bool CrossesOddly(std::span<const Vector2> polygon, const auto& crosses) {
    bool odd = false;
    // Starts with the edge from the last corner to the first, which closes the polygon. An empty
    // polygon has no edges and gives false.
    for (size_t corner = 0, before = polygon.size() - 1; corner < polygon.size(); before = corner++)
        odd ^= crosses(polygon[corner], polygon[before]);
    return odd;
}

}  // namespace

void PolygonResponseCollider::Describe(Fields& fields) {
    fields.Field("AutoApply", &PolygonResponseCollider::AutoApply);
    fields.Field("UVPoints", &PolygonResponseCollider::UVPoints);
}

const std::vector<Vector2>& PolygonResponseCollider::GetPolygon() {
    // Compares only the number of corners. After moving corners without adding or removing one,
    // call ApplyWorldPoints.
    if (!UVPoints.empty() && WorldPoints.size() != UVPoints.size()) ApplyWorldPoints();
    return WorldPoints;
}

void PolygonResponseCollider::ApplyWorldPoints() {
    WorldPoints.clear();
    SqrRadius = 0;
    // A squared radius of 0 makes FastCheckCollision fail for every point, so an empty polygon is
    // never hit.
    if (UVPoints.empty()) return;

    Vector2 sum;
    for (const Vector2 point : UVPoints) {
        WorldPoints.push_back(GetPlaneProjectionPoint(Owner().PointToWorld(Vector3::FromXY(point))).XZ());
        sum = sum + WorldPoints.back();
    }
    // The mean of the corners, with the farthest corner setting the radius, so the circle covers
    // the whole polygon. A square from (0, 0) to (2, 2) gives the centre (1, 1) and a squared
    // radius of 2.
    Center = sum / static_cast<float>(WorldPoints.size());
    for (const Vector2 point : WorldPoints) SqrRadius = std::max(SqrRadius, (point - Center).SquaredLength());
}

Vector3 PolygonResponseCollider::GetPlaneProjectionPoint(Vector3 worldPoint) {
    const Camera& camera = *Camera::Main();
    const Ray ray = camera.ViewportRay(camera.WorldToViewport(worldPoint).XY());
    const std::optional<float> distance = Plane().Raycast(ray);
    return distance ? ray.origin + ray.direction * *distance : Vector3::Zero();
}

void PolygonResponseCollider::WhenEnabled() {
    isStale_ = true;
    PolygonResponseMgr::GetInstance().RegisterResponseCollider(this);
}

void PolygonResponseCollider::WhenDisabled() { PolygonResponseMgr::GetInstance().UnregisterResponseCollider(this); }

void PolygonResponseCollider::EachFrame() {
    // Without `AutoApply`, only enabling the object leads to a new projection here.
    if (AutoApply && placementVersion_ != Owner().PlacementVersion()) {
        placementVersion_ = Owner().PlacementVersion();
        isStale_ = true;
    }
    if (std::exchange(isStale_, false)) ApplyWorldPoints();
}

PolygonResponseMgr& PolygonResponseMgr::GetInstance() {
    static Immortal<PolygonResponseMgr> instance;
    return *instance;
}

void PolygonResponseMgr::RegisterResponseCollider(Ref<PolygonResponseCollider> collider) {
    // A repeated registration keeps the collider's old place, which decides who wins where
    // polygons overlap.
    if (std::ranges::count(colliders_, collider) == 0) colliders_.push_back(collider);
}

void PolygonResponseMgr::UnregisterResponseCollider(Ref<PolygonResponseCollider> collider) {
    std::erase(colliders_, collider);
}

Ref<PolygonResponseCollider> PolygonResponseMgr::GetResponseCollider(Vector2 point) const {
    for (const Ref<PolygonResponseCollider>& collider : colliders_) {
        if (collider && collider->FastCheckCollision(point) && PosInPolygon3(point, collider->GetPolygon()))
            return collider;
    }
    return nullptr;
}

bool PolygonResponseMgr::PosInPolygon(Vector2 point, std::span<const Vector2> polygon) {
    return CrossesOddly(polygon, [&](Vector2 a, Vector2 b) {
        // Counts the edges to the right of the point. The half-open test in y counts a corner
        // shared by a rising pair of edges once, and skips level edges, which would divide by
        // zero.
        return (a.y > point.y) != (b.y > point.y) && point.x < (b.x - a.x) * (point.y - a.y) / (b.y - a.y) + a.x;
    });
}

bool PolygonResponseMgr::PosInPolygon2(Vector2 point, std::span<const Vector2> polygon) {
    constexpr float kUpright = 0.001f;
    return CrossesOddly(polygon, [&](Vector2 to, Vector2 from) {
        // Includes the upper end of an edge instead of the lower one. Level edges never pass, so
        // the division below is defined.
        const bool isBeside = std::min(from.y, to.y) < point.y && point.y <= std::max(from.y, to.y);
        if (!isBeside || point.x > std::max(from.x, to.x)) return false;
        return std::abs(from.x - to.x) < kUpright ||
               point.x <= (point.y - from.y) * (to.x - from.x) / (to.y - from.y) + from.x;
    });
}

bool PolygonResponseMgr::PosInPolygon3(Vector2 point, std::span<const Vector2> polygon) {
    return CrossesOddly(polygon, [&](Vector2 a, Vector2 b) {
        // Compares products instead of dividing, so the comparison turns round with the edge's
        // direction. For the edge (2, 0) to (2, 2) and the point (1, 1), 0 > -2 counts as a
        // crossing.
        const float along = (point.y - a.y) * (b.x - a.x);
        const float across = (point.x - a.x) * (b.y - a.y);
        return (a.y <= point.y && point.y < b.y && along > across) ||
               (b.y <= point.y && point.y < a.y && along < across);
    });
}

}  // namespace Qelt::UI
