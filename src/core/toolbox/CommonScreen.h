#pragma once

#include "engine/graphics/Camera.h"

class Canvas;
class UiRect;

/// Conversions between screen, world and canvas.
namespace Qelt::Common {

/// Where the line of sight through a screen point has the height `y`, be it behind the camera. A level line of
/// sight, which never gets there, gives the point above or below its start.
Vector3 ScreenPointToWorldXZPlane(const Camera& camera, Vector3 screenPosition, float y);

/// In front of the camera and inside its viewport; false without a camera.
bool IsInView(Vector3 worldPos, Ref<Camera> c);

/// The move of an orthographic camera that makes the world follow a drag.
Vector2 ConvertPixelOffsetToWorldOffset(Vector2 pixelVec, const Camera& cam);

/// Anchors the rect at the screen point of `pos`, multiplied by `scaler`, and scales it evenly.
void RectTransformSetWorldPositionWithScale(UiRect& trans, const Camera& cm, Vector2 scaler, Vector3 pos, float scale);

/// The point of the canvas's rect that covers a world position as `camera` sees it; (0, 0) if there is none.
Vector2 WorldToCanvasPoint(Canvas& canvas, Vector3 worldPosition, const Camera& camera);

}  // namespace Qelt::Common
