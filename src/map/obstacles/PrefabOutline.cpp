/*
 * Manages one outline per obstacle type, stored in the local coordinates of the owner. `Init`
 * fills the slots that are still empty, and `ResetOutline` derives an outline from the object's
 * geometry. Reading an empty slot gives an empty outline, while `SetSimplePolygon` and
 * `ClampToBorder` skip it. World coordinates are calculated anew at each request, so they follow
 * the object when it moves.
 */
#include "map/obstacles/PrefabOutline.h"

#include "base/FieldCodecs.h"
#include "base/Immortal.h"
#include "engine/scene/SceneObject.h"
#include "map/geometry/Boxes.h"
#include "map/geometry/Tolerance.h"
#include "map/models/GameObjectBoundsCalculator.h"
#include "map/obstacles/Polygons.h"

namespace Qelt::Map {

REGISTER_TYPE(PrefabOutline);

void PrefabOutline::Describe(Fields& fields) {
    fields.Field("navMeshObstacle", &PrefabOutline::walking_);
    fields.Field("objectPlacementObstacle", &PrefabOutline::building_);
    fields.Field("saveMe", &PrefabOutline::saveMe);
    fields.Field("radius", &PrefabOutline::radius);
    fields.Field("hasRange", &PrefabOutline::hasRange);
    fields.Field("minX", &PrefabOutline::minX);
    fields.Field("maxX", &PrefabOutline::maxX);
    fields.Field("minZ", &PrefabOutline::minZ);
    fields.Field("maxZ", &PrefabOutline::maxZ);
}

void PrefabOutline::Init() {
    currentOutlineType = PrefabOutlineType::NavMeshObstacle;
    for (const PrefabOutlineType type : kTypes) {
        // Keeps an outline that is already there, for example one read through the fields in
        // `Describe`.
        if (!Slot(type)) ResetOutline(type);
    }
}

void PrefabOutline::ResetOutline(PrefabOutlineType type) {
    constexpr float kDefaultSize = 5;
    std::vector<Vector3> hull = ConvexHullBuilder::CreateGameObject2DConvexHullInXZPlane(Owner(), /*worldSpace=*/false);
    // Flattens the outline to the height of the owner's origin, since the hull's corners come from
    // vertices at various heights.
    for (Vector3& corner : hull) corner.y = 0;
    if (!hull.empty()) return SetOutlineData(OutlineData(hull), type);

    Bounds bounds = GameObjectBoundsCalculator::CalculateBounds(Owner(), /*resetTransform=*/true);
    // Only a size of zero on all three axes counts as empty. A flat box of 3 by 0 by 2 keeps its
    // own bounds.
    if (bounds.size == Vector3::Zero()) bounds = {Vector3::Zero(), Vector3::One() * kDefaultSize};
    SetOutlineData(OutlineData(Utils::CornersOnGround(Utils::BoundsToRect(bounds))), type);
}

void PrefabOutline::SetSimplePolygon(PrefabOutlineType type, bool isSimple) {
    if (Slot(type)) Slot(type)->isSimplePolygon = isSimple;
}

void PrefabOutline::IsInValidRange(float leastX, float greatestX, float leastZ, float greatestZ,
                                   bool& validNavMeshObstacle, bool& validObjectplacementObstacle) const {
    constexpr float kRangeTolerance = 0.001f;
    const auto isBeyond = [&](Vector3 corner) {
        return Utils::LT(corner.x, leastX, kRangeTolerance) || Utils::GT(corner.x, greatestX, kRangeTolerance) ||
               Utils::LT(corner.z, leastZ, kRangeTolerance) || Utils::GT(corner.z, greatestZ, kRangeTolerance);
    };
    // An outline without corners has none beyond the limits, so a missing outline counts as valid.
    validNavMeshObstacle = std::ranges::none_of(GetWorldSpaceOutlineVertices(kTypes[0]), isBeyond);
    validObjectplacementObstacle = std::ranges::none_of(GetWorldSpaceOutlineVertices(kTypes[1]), isBeyond);
}

void PrefabOutline::ClampToBorder() {
    for (const PrefabOutlineType type : kTypes) {
        if (!hasRange || !Slot(type)) continue;
        for (Vector3& corner : Slot(type)->outline) corner = ClampPosition(corner);
        // The corners may have moved, so the cached rectangle must be calculated again.
        Slot(type)->CalculateBounds();
    }
}

Vector3 PrefabOutline::ClampPosition(Vector3 localPoint) const {
    if (!hasRange) return localPoint;
    const Ref<SceneObject> top = Owner().Topmost();
    // The limits apply in the topmost ancestor's coordinates, so the point goes there and back
    // through world coordinates. If the object is shifted by 50 along x without rotation or scale,
    // a local x of 45 becomes 95, is clamped to 90 and returns as 40.
    Vector3 point = top->PointToLocal(Owner().PointToWorld(localPoint));
    point.x = Maths::Clamp(point.x, minX, maxX);
    point.z = Maths::Clamp(point.z, minZ, maxZ);
    return Owner().PointToLocal(top->PointToWorld(point));
}

std::vector<Vector3> PrefabOutline::GetWorldSpaceOutlineVertices(PrefabOutlineType type) const {
    std::vector<Vector3> corners = Data(type).GetCopy();
    for (Vector3& corner : corners) corner = Owner().PointToWorld(corner);
    return corners;
}

Ref<SceneObject> PrefabOutline::gameObject() const { return Owner(); }

const OutlineData& PrefabOutline::Data(PrefabOutlineType type) const {
    const std::optional<OutlineData>& slot = type == kTypes[0] ? walking_ : building_;
    // Static, so that the returned reference stays valid after the call. Its defaults make a
    // missing outline count as a simple polygon with no vertices.
    static Immortal<const OutlineData> none;
    return slot ? *slot : *none;
}

}  // namespace Qelt::Map
