#pragma once

#include "engine/graphics/Camera.h"
#include "engine/graphics/Light.h"

/// Base of the two components that let objects cast shadows on themselves and on each other. An additional camera at
/// the light's position renders a depth map along the light's forward axis. The map and its matrices are published as
/// global shader values for "Shaders/Shared/Shade.shader".
///
/// Set `mainLight`, `LightMapResolution`, `orthographicSize` and `farClipPlane` before the component is enabled. The
/// other fields may be changed at any time.
class SelfShadow : public Component {
public:
    static void Describe(Fields& fields);

    /// The replacement for all shaders with the tag "DisplayShadow".
    Ref<Shader> shadowsDepthShader;
    Ref<Light> mainLight;
    int LightMapResolution = 256;
    float lightShadowMapBias = 0.0001f;
    float orthographicSize = 5;
    float farClipPlane = 20;
    float Intensity = 0.15f;
    /// Enables soft edges.
    bool ONPCF = false;

protected:
    /// Does nothing if the shader or the light is missing. `layerMask` is used only for the first depth map after the
    /// component was enabled.
    void DepthPass(int layerMask);
    RenderTexture& ShadowMap() const { return *shadowMap_; }

    void WhenEnabled() override;
    void WhenDisabled() override;
    void WhenDestroyed() override;

private:
    void CreateCamera(int layerMask);

    Ref<RenderTexture> shadowMap_;
    Ref<Camera> camera_;
};
