#pragma once

#include <array>
#include <optional>

#include "engine/scene/Component.h"
#include "map/obstacles/IObstacle.h"
#include "map/obstacles/OutlineData.h"

namespace Qelt::Map {

/// A component with two outlines of its object: one blocks walking, the other blocks the placement of objects.
class PrefabOutline final : public Component, public IObstacle {
public:
    static void Describe(Fields& fields);

    PrefabOutlineType currentOutlineType = PrefabOutlineType::NavMeshObstacle;
    bool saveMe = false;
    float radius = 1;
    /// If true, `ClampToBorder` clamps the outlines to the range of the next four fields. The range is in the
    /// coordinates of the object's topmost ancestor.
    bool hasRange = true;
    float minX = -90;
    float maxX = 90;
    float minZ = -90;
    float maxZ = 90;

    /// Creates the outlines that do not exist yet.
    void Init();
    /// Sets the outline to the convex hull of the object's meshes and sprites. If there is no hull, uses the object's
    /// bounds. If the bounds are empty, uses a square with sides of 5.
    void ResetOutline(PrefabOutlineType type);
    void SetOutlineData(OutlineData data, PrefabOutlineType type) { Slot(type) = std::move(data); }
    void SetSimplePolygon(PrefabOutlineType type, bool isSimple);

    /// Checks whether each of the two outlines is within the limits, which are in world coordinates. Stores the results
    /// in `validNavMeshObstacle` and `validObjectplacementObstacle`.
    void IsInValidRange(float leastX, float greatestX, float leastZ, float greatestZ, bool& validNavMeshObstacle,
                        bool& validObjectplacementObstacle) const;
    void ClampToBorder();
    Vector3 ClampPosition(Vector3 localPoint) const;

    // The next two functions do nothing, because only an editor needs them.

    void Expand(PrefabOutlineType /*type*/, float /*by*/) {}
    void CopyFromTo(PrefabOutlineType /*fromType*/, PrefabOutlineType /*toType*/, float /*by*/) {}

    bool IsSimplePolygon(PrefabOutlineType type) const override { return Data(type).isSimplePolygon; }
    std::span<const Vector3> GetOutlineVertices(PrefabOutlineType type) const override { return Data(type).outline; }
    std::vector<Vector3> GetWorldSpaceOutlineVertices(PrefabOutlineType type) const override;
    Ref<SceneObject> gameObject() const override;
    Rect GetOutlineBounds(PrefabOutlineType type) const override { return Data(type).bounds; }

private:
    static constexpr std::array kTypes{PrefabOutlineType::NavMeshObstacle, PrefabOutlineType::ObjectPlacementObstacle};

    std::optional<OutlineData>& Slot(PrefabOutlineType type) { return type == kTypes[0] ? walking_ : building_; }
    const OutlineData& Data(PrefabOutlineType type) const;

    std::optional<OutlineData> walking_;
    std::optional<OutlineData> building_;
};

}  // namespace Qelt::Map
