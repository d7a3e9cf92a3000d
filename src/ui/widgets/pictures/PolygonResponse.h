#pragma once

#include <span>
#include <vector>

#include "engine/maths/MathsFields.h"
#include "engine/scene/Component.h"

namespace Qelt::UI {

/// An irregular hit area: a polygon in its object's plane, as the main camera sees it lie on the ground. Ground points
/// are (x, z). The outline is made in the frame after enabling, and does not follow the camera.
class PolygonResponseCollider final : public Component {
public:
    static void Describe(Fields& fields);

    /// Whether the outline follows the object.
    bool AutoApply = false;
    std::vector<Vector2> UVPoints;
    std::vector<Vector2> WorldPoints;
    Vector2 Center;
    float SqrRadius = 0;

    /// Whether the point is inside the circle around the outline.
    bool FastCheckCollision(Vector2 point) const { return (point - Center).SquaredLength() < SqrRadius; }
    const std::vector<Vector2>& GetPolygon();
    void ApplyWorldPoints();
    /// The origin, where the main camera's ray through the point misses the ground.
    static Vector3 GetPlaneProjectionPoint(Vector3 worldPoint);

private:
    void WhenEnabled() override;
    void WhenDisabled() override;
    void EachFrame() override;

    bool isStale_ = false;
    uint32_t placementVersion_ = 0;
};

/// Knows the enabled colliders.
class PolygonResponseMgr {
public:
    static PolygonResponseMgr& GetInstance();

    void RegisterResponseCollider(Ref<PolygonResponseCollider> collider);
    void UnregisterResponseCollider(Ref<PolygonResponseCollider> collider);
    /// Of the colliders that hold the ground point, the one that registered first.
    Ref<PolygonResponseCollider> GetResponseCollider(Vector2 point) const;

    /// An even-odd test. `PosInPolygon2` and `PosInPolygon3` differ from it only on the edges.
    static bool PosInPolygon(Vector2 point, std::span<const Vector2> polygon);
    /// Differs from `PosInPolygon` only on the edges.
    static bool PosInPolygon2(Vector2 point, std::span<const Vector2> polygon);
    /// Differs from `PosInPolygon` only on the edges. The manager uses this one.
    static bool PosInPolygon3(Vector2 point, std::span<const Vector2> polygon);

private:
    std::vector<Ref<PolygonResponseCollider>> colliders_;
};

}  // namespace Qelt::UI
