#pragma once

#include "engine/graphics/Camera.h"

class Canvas;
class UiRect;

/// Helpers to convert between screen, world and canvas positions.
namespace Qelt::Common {

/// Returns the point at height `y` on the camera's ray through a screen point, even if the point is behind the camera.
/// If the ray is horizontal, returns the ray's origin, moved vertically to height `y`.
Vector3 ScreenPointToWorldXZPlane(const Camera& camera, Vector3 screenPosition, float y);

/// True if the position is in front of the camera and inside its viewport. False without a camera.
bool IsInView(Vector3 worldPos, Ref<Camera> c);

/// Returns how far to move an orthographic camera to the right and up, so that the world follows a drag of `pixelVec`
/// pixels.
Vector2 ConvertPixelOffsetToWorldOffset(Vector2 pixelVec, const Camera& cam);

/// Sets the rect's anchored position to the screen position of `pos`, multiplied by `scaler`. Sets the rect's scale to
/// `scale` on all axes.
void RectTransformSetWorldPositionWithScale(UiRect& trans, const Camera& cm, Vector2 scaler, Vector3 pos, float scale);

/// Returns the point on the canvas at which `camera` shows a world position, in the canvas's local coordinates. Returns
/// (0, 0) if there is no such point.
Vector2 WorldToCanvasPoint(Canvas& canvas, Vector3 worldPosition, const Camera& camera);

}  // namespace Qelt::Common
