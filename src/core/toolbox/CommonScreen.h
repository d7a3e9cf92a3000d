#pragma once

#include "engine/graphics/Camera.h"

class Canvas;
class UiRect;

/// Helpers to convert between screen, world and canvas positions.
namespace Qelt::Common {

/// Returns the point at height `y` on the line through a screen point, even behind the camera. If the line is
/// horizontal, returns the point above or below its start.
Vector3 ScreenPointToWorldXZPlane(const Camera& camera, Vector3 screenPosition, float y);

/// True if the position is in front of the camera and inside its viewport. False without a camera.
bool IsInView(Vector3 worldPos, Ref<Camera> c);

/// Returns how far to move an orthographic camera so that the world follows a drag.
Vector2 ConvertPixelOffsetToWorldOffset(Vector2 pixelVec, const Camera& cam);

/// Anchors the rect at the screen position of `pos`, multiplied by `scaler`, and sets the rect's scale to `scale` on
/// all axes.
void RectTransformSetWorldPositionWithScale(UiRect& trans, const Camera& cm, Vector2 scaler, Vector3 pos, float scale);

/// Returns the point on the canvas that covers a world position in `camera`'s view; (0, 0) if there is none.
Vector2 WorldToCanvasPoint(Canvas& canvas, Vector3 worldPosition, const Camera& camera);

}  // namespace Qelt::Common
