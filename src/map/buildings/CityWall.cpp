/*
 * Caches a city wall's renderers and collider boxes, so that hiding the wall or testing it against
 * a circle needs no search of the object tree. `Init` fills both lists, `SetVisible` and
 * `IsCollideWithCircle` read them, and `Uninit` empties them and drops the listeners. Objects
 * added below the wall later are not noticed until the next `Init`.
 */
#include "map/buildings/CityWall.h"

#include "base/FieldCodecs.h"
#include "map/buildings/BuildingControl.h"
#include "map/geometry/Intersections.h"

namespace Qelt::Map {

REGISTER_TYPE(CityWall);

void CityWall::Describe(Fields& fields) { fields.Field("hidePriority", &CityWall::hidePriority); }

int CityWall::id() const { return Owner().InstanceId(); }

void CityWall::Init(Callback<bool> onVisible) {
    this->onVisible.Add(std::move(onVisible));
    renderers_ = Owner().GetComponentsBelow<Renderer>(Among::Active);
    std::erase_if(renderers_, [](Ref<Renderer> renderer) { return renderer->Owner().Tag() == "wall_ground"; });

    colliders_.clear();
    for (const Ref<BoxCollider> box : Owner().GetComponentsBelow<BoxCollider>(Among::Active)) {
        const SceneObject& object = box->Owner();
        if (object.Tag() != "wall_collider") continue;
        // Size and rotation are copied here, but the position is read at each test. So the wall
        // may move after `Init`, but must not turn or change size.
        colliders_.push_back({Scale(box->size, object.WorldScale()).XZ(), box, object.Rotation().Inverse()});
    }
}

void CityWall::Uninit() {
    colliders_.clear();
    renderers_.clear();
    onVisible.Clear();
}

void CityWall::SetVisible(bool visible) {
    isVisible_ = visible;
    EnableRenderers(renderers_, visible);
    onVisible.Invoke(visible);
}

bool CityWall::IsCollideWithCircle(Vector3 center, float radius) const {
    return radius != 0 && std::ranges::any_of(colliders_, [&](const WallCollider& box) {
               if (!box.wallCollider) return false;
               // In the box's own axes, the box is an unrotated rectangle around the origin,
               // whatever the wall's direction.
               const Vector3 local = box.worldToLocalRotation * (center - box.wallCollider->Owner().Position());
               return Utils::IsRectCircleIntersected({}, box.worldSpaceSize, local.XZ(), radius);
           });
}

}  // namespace Qelt::Map
