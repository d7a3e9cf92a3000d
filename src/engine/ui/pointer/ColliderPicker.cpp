/*
 * Sends a ray through the screen point from each camera that has an enabled picker and draws to
 * the screen, letting hits of later cameras replace earlier ones.
 */
#include "engine/ui/pointer/ColliderPicker.h"

#include "engine/physics/Collisions.h"
#include "engine/ui/UiComponent.h"

REGISTER_TYPE(ColliderPicker);

UiHit ColliderPicker::HitAt(Vector2 screenPoint) {
    UiHit front;
    for (const Ref<Camera>& camera : Camera::InDrawingOrder()) {
        if (camera->targetTexture || !FindEnabled<ColliderPicker>(camera->Owner())) continue;
        const float depth = camera->farClip - camera->nearClip;
        if (const auto hit = Collisions::NearestHit(camera->ScreenRay(screenPoint), depth, camera->layerMask))
            front = {hit->object, camera};
    }
    return front;
}
