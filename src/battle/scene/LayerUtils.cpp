/*
 * Sets layers, and finds objects with a ray from a camera through a screen point, up to `RAY_DIS`
 * away.
 */
#include "battle/scene/LayerUtils.h"

#include "engine/graphics/Camera.h"
#include "engine/physics/Collisions.h"
#include "engine/platform/Input.h"
#include "engine/scene/Layers.h"
#include "engine/scene/SceneObject.h"

void LayerUtils::SetGameObjectLayer(int layerToSet, SceneObject& go, bool includeChildren) {
    if (includeChildren)
        Layers::SetRecursively(go, layerToSet, Among::All);
    else
        go.SetLayer(layerToSet);
}

Ref<SceneObject> LayerUtils::ObjectAt(const Camera& cam, Vector2 point, int cullingLayer) {
    // `cullingLayer` is a bit mask, unlike the plain number that `SetGameObjectLayer` takes: the
    // ground is layer 8 there, but 1 << 8 = 256 here.
    const std::optional<RayHit> hit = Collisions::NearestHit(cam.ScreenRay(point), RAY_DIS, cullingLayer);
    return hit ? hit->object : nullptr;
}

Ref<SceneObject> LayerUtils::GetGameObjectByRaycast(const Camera& cam, int cullingLayer) {
    const std::span<const Touch> touches = Input::Touches();
    return ObjectAt(cam, touches.empty() ? Input::MousePosition() : touches.front().position, cullingLayer);
}
