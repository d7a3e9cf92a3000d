#pragma once

#include <span>
#include <vector>

#include "engine/maths/MathsFields.h"
#include "engine/scene/Component.h"

namespace Qelt::UI {

/// An irregular hit area: the part of the ground that a polygon covers in the view of the main camera. The polygon is
/// in the local x-y plane of the object. Ground points are (x, z). The projection onto the ground is calculated after
/// the object is enabled, and does not follow the camera.
class PolygonResponseCollider final : public Component {
public:
    static void Describe(Fields& fields);

    /// If true, the projection is updated when the object moves.
    bool AutoApply = false;
    std::vector<Vector2> UVPoints;
    std::vector<Vector2> WorldPoints;
    Vector2 Center;
    float SqrRadius = 0;

    /// True if the point is inside the bounding circle.
    bool FastCheckCollision(Vector2 point) const { return (point - Center).SquaredLength() < SqrRadius; }
    const std::vector<Vector2>& GetPolygon();
    void ApplyWorldPoints();
    /// Projects the point onto the ground, along the main camera's ray through the point. Returns the origin if the ray
    /// does not hit the ground.
    static Vector3 GetPlaneProjectionPoint(Vector3 worldPoint);

private:
    void WhenEnabled() override;
    void WhenDisabled() override;
    void EachFrame() override;

    bool isStale_ = false;
    uint32_t placementVersion_ = 0;
};

/// Contains the enabled colliders.
class PolygonResponseMgr {
public:
    static PolygonResponseMgr& GetInstance();

    void RegisterResponseCollider(Ref<PolygonResponseCollider> collider);
    void UnregisterResponseCollider(Ref<PolygonResponseCollider> collider);
    /// Returns the collider that contains the ground point. If there are several, returns the one that was registered
    /// first.
    Ref<PolygonResponseCollider> GetResponseCollider(Vector2 point) const;

    /// Returns true if the point is inside the polygon, by the even-odd rule.
    static bool PosInPolygon(Vector2 point, std::span<const Vector2> polygon);
    /// Differs from `PosInPolygon` only for points on an edge, or within 0.001 units of an edge.
    static bool PosInPolygon2(Vector2 point, std::span<const Vector2> polygon);
    /// Returns the same as `PosInPolygon`, apart from rounding errors. Used by `GetResponseCollider`.
    static bool PosInPolygon3(Vector2 point, std::span<const Vector2> polygon);

private:
    std::vector<Ref<PolygonResponseCollider>> colliders_;
};

}  // namespace Qelt::UI
