/*
 * Converts between screen, world and canvas positions through a camera, with a substitute such as
 * a zero vector where the calculation has no answer.
 */
#include "core/toolbox/CommonScreen.h"

#include "core/camera/CameraTools.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/UiRect.h"
#include "engine/ui/canvas/Canvas.h"

namespace Qelt::Common {

Vector3 ScreenPointToWorldXZPlane(const Camera& camera, Vector3 screenPosition, float y) {
    const Ray ray = camera.ScreenRay(screenPosition.XY());
    // With the origin at height 10, a vertical direction of -0.5 and `y` 0, the distance along the
    // ray is 20.
    const Vector3 point = ray.PointAt(ray.direction.y == 0 ? 0 : (y - ray.origin.y) / ray.direction.y);
    return {point.x, y, point.z};
}

bool IsInView(Vector3 worldPos, Ref<Camera> c) { return c && CameraTools::IsInCameraView(worldPos, *c); }

Vector2 ConvertPixelOffsetToWorldOffset(Vector2 pixelVec, const Camera& cam) {
    const float pixelHeight = cam.PixelSize().y;
    // The view is twice `orthographicSize` high: with size 5 and 1000 pixels, a drag of 100 pixels
    // to the right moves the camera 1 unit to the left.
    return pixelHeight > 0 ? -pixelVec * (2 * cam.orthographicSize / pixelHeight) : Vector2();
}

void RectTransformSetWorldPositionWithScale(UiRect& trans, const Camera& cm, Vector2 scaler, Vector3 pos, float scale) {
    trans.SetAnchoredPosition(Scale(cm.WorldToScreen(pos).XY(), scaler));
    trans.Owner().SetLocalScale(Vector3::One() * scale);
}

Vector2 WorldToCanvasPoint(Canvas& canvas, Vector3 worldPosition, const Camera& camera) {
    const Vector2 screenPoint = camera.WorldToScreen(worldPosition).XY();
    return canvas.Owner().GetComponent<UiRect>()->ScreenToLocal(screenPoint, canvas.GetCamera()).value_or(Vector2());
}

}  // namespace Qelt::Common
