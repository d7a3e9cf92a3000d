#pragma once

#include "engine/scene/Component.h"

class Camera;
class Material;
class RenderTexture;
class Texture;

/// When enabled, captures the screen, blurs the picture and shows it in the `Image` on its object. The image must have
/// no sprite. Takes a new picture when the screen's size changes. If `restsCamera` is true, disables the scene's camera
/// while the picture is visible.
class UIBlur final : public Component {
public:
    static void Describe(Fields& fields);
    /// Resizes the shared capture texture, if it exists, to the screen's size.
    static void ResizeRT();

    float m_DownSample = 4;
    /// Hidden during the capture, so that the picture does not contain these objects.
    std::vector<Ref<SceneObject>> m_TopShowObjs;
    /// Set to false if the game continues behind the picture and needs the scene's camera.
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

    /// Null until the capture.
    Ref<RenderTexture> result_;
    Ref<Material> ownMaterial_;
    Ref<Camera> disabledCamera_;
};
