#pragma once

#include "engine/scene/Component.h"

class Camera;
class Material;
class RenderTexture;
class Texture;

/// Each time it is enabled, shows a blurred picture of the whole screen on its object's image, which must have no
/// sprite. A screen of another shape gets a new one. The scene's camera rests while the picture covers it.
class UIBlur final : public Component {
public:
    static void Describe(Fields& fields);
    /// Brings the capture texture that all share, if there is one, to the screen's size.
    static void ResizeRT();

    float m_DownSample = 4;
    /// Kept out of the picture, and shown again with it.
    std::vector<Ref<SceneObject>> m_TopShowObjs;
    /// Off for a box behind which the game goes on and needs its camera.
    bool restsCamera = true;

    void AddRequiredComponents(SceneObject& owner) override;

private:
    Task CaptureAtEndOfFrame();
    Task RetakeAtEndOfFrame();
    void ShowResult(Ref<Texture> picture);
    void SetTopObjectsActive(bool active);

    void WhenEnabled() override;
    void WhenDisabled() override;
    void WhenResized() override;
    void WhenDestroyed() override;

    /// Empty until the capture.
    Ref<RenderTexture> result_;
    Ref<Material> ownMaterial_;
    Ref<Camera> restingCamera_;
};
