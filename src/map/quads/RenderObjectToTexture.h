#pragma once

#include "engine/graphics/Camera.h"
#include "engine/graphics/Light.h"
#include "engine/graphics/assets/RenderTexture.h"

namespace Qelt::Map {

/// Takes pictures of single objects, off the screen and on a transparent ground. Pictures must not nest.
class RenderObjectToTexture {
public:
    struct Shot {
        /// Takes the picture from +z, and otherwise from above with +z at the top.
        bool renderFront = false;
        /// The camera's distance from the middle of the bounds.
        float cameraExtraDistance = 0;
        /// Empty for `renderTexture`.
        Ref<RenderTexture> target;
        bool hasLight = false;
        /// Draws once more, over the first picture, with "Plivet/ReplacementShader".
        bool useReplacementCamera = false;
        /// What the picture is to frame; without a size, the object's bounds.
        Bounds overrideBounds;
    };

    /// Both may be empty. A given camera is set up for this work and stays the caller's.
    RenderObjectToTexture(Ref<Camera> camera, Ref<SceneObject> parent);

    /// The side of `renderTexture`.
    int textureSize = 1024;

    void Render(SceneObject& object, const Shot& shot);
    /// Made when a picture has no `target` of its own; empty until then.
    Ref<RenderTexture> renderTexture() const { return renderTexture_; }
    void SetRenderTextureSize(int width, int height);
    void SetCameraPosition(Vector3 center, float objectWidth, float objectHeight, float cameraDistance,
                           bool renderFront);

    /// A new picture, which is the caller's, opaque on black.
    static Ref<Texture> ToTexture2D(RenderTexture& texture);
    /// Writes the picture as a PNG file, opaque on black.
    static Status SaveTexture(RenderTexture& texture, const std::string& path);

    void OnDestroy();

private:
    Ref<SceneObject> CreatePart(std::string name) const;
    void CreateLight();
    void CreateReplacementCamera();
    void RenderReplacement();

    Ref<SceneObject> root_;
    Ref<Camera> camera_;
    Ref<Camera> replacementCamera_;
    Ref<Light> light_;
    Ref<RenderTexture> renderTexture_;
};

}  // namespace Qelt::Map
