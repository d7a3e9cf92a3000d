#pragma once

#include "engine/graphics/Camera.h"
#include "engine/graphics/Light.h"
#include "engine/graphics/assets/RenderTexture.h"

namespace Qelt::Map {

/// Renders single objects to textures with a transparent background. Do not call `Render` while another `Render` is
/// running.
class RenderObjectToTexture {
public:
    struct Shot {
        /// If true, the camera is in front of the object, in the direction +z. If false, the camera is above the
        /// object, and +z is at the top of the picture.
        bool renderFront = false;
        /// The camera's distance from the centre of the bounds.
        float cameraExtraDistance = 0;
        /// If null, the object is rendered to `renderTexture`.
        Ref<RenderTexture> target;
        bool hasLight = false;
        /// Renders the object a second time over the first picture, with "Plivet/ReplacementShader".
        bool useReplacementCamera = false;
        /// The visible area. If its size is zero, the object's bounds are used.
        Bounds overrideBounds;
    };

    /// Both arguments may be null. Changes the settings of `camera`, which the caller still owns.
    RenderObjectToTexture(Ref<Camera> camera, Ref<SceneObject> parent);

    /// The width and height in pixels of the texture that `Render` creates if there is no `target`.
    int textureSize = 1024;

    void Render(SceneObject& object, const Shot& shot);
    /// Returns null before the first call of `SetRenderTextureSize`, or of `Render` without a `target`.
    Ref<RenderTexture> renderTexture() const { return renderTexture_; }
    void SetRenderTextureSize(int width, int height);
    void SetCameraPosition(Vector3 center, float objectWidth, float objectHeight, float cameraDistance,
                           bool renderFront);

    /// Returns a new opaque texture with a black background. The caller owns it.
    static Ref<Texture> ToTexture2D(RenderTexture& texture);
    /// Writes an opaque PNG file with a black background.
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
