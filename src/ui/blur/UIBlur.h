#pragma once

#include "engine/scene/Component.h"

class Camera;
class Material;
class RenderTexture;
class Texture;

/// When enabled, captures the screen, blurs the picture and shows the result in the `Image` on its object. The image
/// must have no sprite. Takes a new picture when the object is resized.
class UIBlur final : public Component {
public:
    static void Describe(Fields& fields);
    /// Resizes the shared capture texture, if it exists, to the screen's size.
    static void ResizeRT();

    float m_DownSample = 4;
    /// Hidden during the capture, so that the picture does not contain these objects.
    std::vector<Ref<SceneObject>> m_TopShowObjs;
    /// If true, the scene's camera is disabled while the picture is visible. Set this to false if the game continues
    /// behind the picture.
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

    /// The blurred picture, or null if there is none.
    Ref<RenderTexture> result_;
    Ref<Material> ownMaterial_;
    Ref<Camera> disabledCamera_;
};
