#pragma once

#include "engine/graphics/Renderer.h"
#include "engine/maths/Quaternion.h"
#include "engine/physics/BoxCollider.h"
#include "map/buildings/BuildingElement.h"

namespace Qelt::Map {

struct WallCollider {
    /// Along the box's own x and z.
    Vector2 worldSpaceSize;
    Ref<BoxCollider> wallCollider;
    Quaternion worldToLocalRotation;
};

/// Hides as a whole, except for what is tagged "wall_ground". It keeps its size, and meets buildings with the boxes
/// that are tagged "wall_collider".
class CityWall final : public Component, public ICityWall {
public:
    static void Describe(Fields& fields);

    int hidePriority = 0;
    /// Hears of every `SetVisible`, also one that changes nothing.
    CallbackList<bool> onVisible;

    /// To be called once the wall has its size and direction.
    void Init(Callback<bool> onVisible);
    void Uninit();
    /// A box of the wall counts as centred on its object.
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
