#pragma once

#include "engine/graphics/Camera.h"

/// What the two blurring components share.
namespace Blur {

/// The enabled main camera, or else the map's; may be empty.
Ref<Camera> SceneCamera();

/// Draws the scene into the texture, and over it the canvases up to `lastOrder`. One of them may cover all of a scene
/// that rests.
void TakePicture(Ref<RenderTexture> picture, Ref<Camera> scene, int lastOrder);

/// Stretches `source` over `result`, which may be the same texture, and blurs it. `spread` is the distance between
/// samples, in pixels of the result.
void Apply(Ref<Texture> source, RenderTexture& result, float spread);

}  // namespace Blur
