#pragma once

#include "engine/graphics/Camera.h"

/// Captures and blurs the screen, for `UIBlur` and `UICommonBluredBackground`.
namespace Blur {

/// Returns the main camera or, if it is missing or disabled, the map's camera, which may be null.
Ref<Camera> SceneCamera();

/// Renders the camera `scene`, which may be null or disabled. Then renders those canvases of the UI camera that have a
/// sorting order of at most `lastOrder`.
void TakePicture(Ref<RenderTexture> picture, Ref<Camera> scene, int lastOrder);

/// Draws a blurred copy of `source` into `result`, stretched to the size of `result`. `source` and `result` may be the
/// same texture. `spread` is the distance between samples in pixels of `result`.
void Apply(Ref<Texture> source, RenderTexture& result, float spread);

}  // namespace Blur
