#pragma once

#include "engine/scene/Component.h"

class Camera;
class RenderTexture;
class Shader;

/// Before each picture of the camera on its object, draws the depth of some layers into the global texture "_DepthMap",
/// from which water can tell how deep it is. The map keeps the size that the screen had at the enabling.
class BGFXSea final : public Component {
public:
    static constexpr std::string_view kDepthMap = "_DepthMap";

    static void Describe(Fields& fields);

    /// The replacement for the depth pass. Without one nothing is drawn.
    Ref<Shader> depthShader;
    int depthMask = 1 << 30;
    /// Only stored: the map is drawn anew for every picture.
    bool needUpdate = true;

private:
    void WhenEnabled() override;
    void WhenDisabled() override;
    void DrawDepth();

    Ref<Camera> _cam;
    Ref<Camera> _MainCamera;
    Ref<RenderTexture> depthRtt;
};
