#pragma once

#include "engine/graphics/Renderer.h"
#include "engine/maths/Quaternion.h"
#include "engine/physics/BoxCollider.h"
#include "map/buildings/BuildingElement.h"

namespace Qelt::Map {

struct WallCollider {
    /// In world units, along the box's own x and z axes.
    Vector2 worldSpaceSize;
    Ref<BoxCollider> wallCollider;
    Quaternion worldToLocalRotation;
};

/// The wall of a city. Shown or hidden as a whole, except for parts tagged "wall_ground", which stay visible. Only
/// boxes tagged "wall_collider" can overlap buildings. Unlike buildings, a wall does not grow with the camera's height.
class CityWall final : public Component, public ICityWall {
public:
    static void Describe(Fields& fields);

    int hidePriority = 0;
    /// Invoked by every `SetVisible`, even if nothing changes.
    CallbackList<bool> onVisible;

    /// Call this after setting the wall's size and rotation.
    void Init(Callback<bool> onVisible);
    void Uninit();
    /// Assumes that the centre of each box is its object's position.
    bool IsCollideWithCircle(Vector3 center, float radius) const;

    int id() const override;
    bool isVisible() const override { return isVisible_; }
    bool isMainBuilding() const override { return false; }
    bool isAtFinalPosition() const override { return true; }
    void SetVisible(bool visible) override;
    int GetPriority() const override { return hidePriority; }

private:
    std::vector<WallCollider> colliders_;
    std::vector<Ref<Renderer>> renderers_;
    bool isVisible_ = true;
};

}  // namespace Qelt::Map
