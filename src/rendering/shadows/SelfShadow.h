#pragma once

#include "engine/graphics/Camera.h"
#include "engine/graphics/Light.h"

/// What the two self shadows share. A camera of its own looks the way the light does and notes in a map how far the
/// light gets; map and matrices become global shader values, which "Shaders/Shared/Shade.shader" reads.
///
/// The map's size and the camera's lens are taken when the component is enabled; the rest applies at every pass.
class SelfShadow : public Component {
public:
    static void Describe(Fields& fields);

    /// Stands in for the shaders with the tag "DisplayShadow".
    Ref<Shader> shadowsDepthShader;
    Ref<Light> mainLight;
    int LightMapResolution = 256;
    float lightShadowMapBias = 0.0001f;
    float orthographicSize = 5;
    float farClipPlane = 20;
    float Intensity = 0.15f;
    /// Whether the shadows have soft edges.
    bool ONPCF = false;

protected:
    /// Does nothing without a shader or a light.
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
