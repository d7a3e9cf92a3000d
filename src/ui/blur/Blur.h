#pragma once

#include "engine/graphics/Camera.h"

/// Functions shared by the two blurring components.
namespace Blur {

/// Returns the enabled main camera, else the map's camera, which may be null.
Ref<Camera> SceneCamera();

/// Renders the scene and then the canvases up to `lastOrder`. `scene` may be null or disabled.
void TakePicture(Ref<RenderTexture> picture, Ref<Camera> scene, int lastOrder);

/// Blurs `source` into `result`, stretched to its size. Both may be the same texture. `spread` is the distance between
/// samples in pixels of `result`.
void Apply(Ref<Texture> source, RenderTexture& result, float spread);

}  // namespace Blur
