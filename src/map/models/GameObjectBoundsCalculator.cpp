/*
 * Measures an object by merging the world bounds of its parts, and can turn the result into a
 * rectangle. For a measurement without the object's own transform, the object itself is changed,
 * measured and put back within the same call.
 */
#include "map/models/GameObjectBoundsCalculator.h"

#include "engine/graphics/Renderer.h"
#include "engine/physics/MeshCollider.h"
#include "map/geometry/Boxes.h"
#include "map/models/Placement.h"

namespace Qelt::Map::GameObjectBoundsCalculator {
namespace {

template <class Part>
std::optional<Bounds> BoundsOfAll(const SceneObject& object) {
    // Starts without a box, because `Include` would merge a default box into the result.
    std::optional<Bounds> all;
    for (const Ref<Part>& part : object.GetComponentsBelow<Part>(Among::Active)) {
        if (all) {
            all->Include(part->WorldBounds());
        } else {
            all = part->WorldBounds();
        }
    }
    return all;
}

}  // namespace

Bounds CalculateBounds(Ref<SceneObject> obj, bool resetTransform) {
    if (!obj) return {};
    const Placement before{obj->LocalPosition(), obj->LocalRotation(), obj->LocalScale()};
    if (resetTransform) {
        obj->SetPosition(Vector3::Zero());
        obj->SetRotation(Quaternion::Identity());
        obj->SetLocalScale(Vector3::One());
    }
    std::optional<Bounds> bounds = BoundsOfAll<MeshCollider>(*obj);
    if (!bounds) bounds = BoundsOfAll<Renderer>(*obj);
    // Must follow both searches, because the renderers also have to be measured with the reset
    // transform.
    if (resetTransform) before.ApplyTo(*obj);
    // An object without colliders and renderers gives the same default bounds as a null object.
    return bounds.value_or(Bounds());
}

Rect CalculateRect(Ref<SceneObject> obj, bool resetTransform) {
    return Utils::BoundsToRect(CalculateBounds(obj, resetTransform));
}

}  // namespace Qelt::Map::GameObjectBoundsCalculator
