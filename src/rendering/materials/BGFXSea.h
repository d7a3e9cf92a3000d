#pragma once

#include "engine/scene/Component.h"

class Camera;
class RenderTexture;
class Shader;

/// Renders the depth of the layers in `depthMask` into the global texture "_DepthMap", each time before the camera on
/// the same object renders. Water shaders compute the water's depth from the texture. The texture has the size that the
/// screen had when the component was enabled.
class BGFXSea final : public Component {
public:
    static constexpr std::string_view kDepthMap = "_DepthMap";

    static void Describe(Fields& fields);

    /// The replacement shader for the depth pass. If empty, nothing is rendered.
    Ref<Shader> depthShader;
    int depthMask = 1 << 30;
    /// Has no effect: the texture is always updated.
    bool needUpdate = true;

private:
    void WhenEnabled() override;
    void WhenDisabled() override;
    void DrawDepth();

    Ref<Camera> _cam;
    Ref<Camera> _MainCamera;
    Ref<RenderTexture> depthRtt;
};
