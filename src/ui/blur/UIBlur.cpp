/*
 * Shows a blurred picture of the screen as the image of a panel. Enabling hides the image and the
 * top objects, waits for the end of the frame, then reads and blurs the screen into `result_`. A
 * resize renders a new picture from the cameras instead. Disabling gives the texture back to the
 * pool and enables the scene camera again if this component had disabled it.
 */
#include "ui/blur/UIBlur.h"

#include "base/Guard.h"
#include "engine/graphics/Graphics.h"
#include "engine/platform/Screen.h"
#include "engine/tasks/Task.h"
#include "engine/ui/canvas/Canvas.h"
#include "engine/ui/graphics/Image.h"
#include "ui/blur/Blur.h"

REGISTER_TYPE(UIBlur);

namespace {

constexpr float kScreenSpread = 1;

// Shared by all instances and filled again for each capture, so that only the first one creates a
// texture.
constinit Ref<Texture> gCapture;

Ref<Texture> CaptureScreen() {
    if (gCapture)
        gCapture->SetPixels(Graphics::ReadScreen());
    else
        gCapture = Texture::Create("Texture2DUIBlur", Graphics::ReadScreen(), TextureFilter::Linear);
    return gCapture;
}

}  // namespace

void UIBlur::Describe(Fields& fields) {
    fields.Field("m_DownSample", &UIBlur::m_DownSample);
    fields.Field("m_TopShowObjs", &UIBlur::m_TopShowObjs);
    fields.Field("restsCamera", &UIBlur::restsCamera);
}

void UIBlur::ResizeRT() {
    if (gCapture) gCapture->SetPixels(Picture(Screen::Width(), Screen::Height()));
}

void UIBlur::AddRequiredComponents(SceneObject& owner) { owner.GetOrAddComponent<Image>(); }

void UIBlur::WhenEnabled() {
    // The top objects and the old image must not be part of the captured screen.
    // `CaptureAtEndOfFrame` shows them again.
    SetTopObjectsActive(false);
    Owner().GetComponent<Image>()->SetEnabled(false);
    StartTask(CaptureAtEndOfFrame());
}

Task UIBlur::CaptureAtEndOfFrame() {
    co_await Wait::EndOfFrame();
    const bool hasPicture = Guard([&] { ShowResult(CaptureScreen()); });
    // Without a picture the camera stays enabled, because nothing would replace the scene.
    if (hasPicture && restsCamera) disabledCamera_ = Blur::SceneCamera();
    if (disabledCamera_) disabledCamera_->SetEnabled(false);
    // Runs after a failed capture too, so that the top objects do not stay hidden.
    SetTopObjectsActive(true);
}

void UIBlur::WhenResized() {
    // Without a result, the first capture may still be waiting. Stopping it here would leave the
    // top objects hidden.
    if (!result_) return;
    // Drops a retake that is still waiting, so that several resizes in one frame lead to one
    // picture.
    StopAllTasks();
    StartTask(RetakeAtEndOfFrame());
}

/// Renders a new picture instead of hiding the panel and reading the screen. Otherwise the panel would flicker while
/// the window is being resized.
Task UIBlur::RetakeAtEndOfFrame() {
    co_await Wait::EndOfFrame();
    if (Screen::Width() == 0 || Screen::Height() == 0) co_return;
    const Ref<RenderTexture> picture = RenderTexture::FromPool(Screen::Width(), Screen::Height());
    // Prefers the camera that this component disabled, because `SceneCamera` passes over a
    // disabled main camera. The limit leaves out the panel's own canvas: for a sorting order of
    // 20, canvases up to 19 are drawn.
    Blur::TakePicture(picture, disabledCamera_ ? disabledCamera_ : Blur::SceneCamera(),
                      Canvas::Around(Owner())->sortingOrder - 1);
    ShowResult(picture);
    RenderTexture::ReturnToPool(picture);
}

void UIBlur::ShowResult(Ref<Texture> picture) {
    RenderTexture::ReturnToPool(result_);
    // The lower limit of 1 keeps the result from being larger than the screen. A screen of 1920 by
    // 1080 with a factor of 4 gives 480 by 270.
    const Vector2 size = Screen::Size() / std::max(1.0f, m_DownSample);
    result_ = RenderTexture::FromPool(Maths::TruncateToInt(size.x), Maths::TruncateToInt(size.y));
    Blur::Apply(picture, *result_, kScreenSpread);

    const Ref<Image> image = Owner().GetComponent<Image>();
    // Clones the material, because other images may use it.
    if (!ownMaterial_) ownMaterial_ = (image->GetMaterial() ? image->GetMaterial() : Material::Default())->Clone();
    ownMaterial_->SetTexture(Material::kMainTexture, result_);
    image->SetMaterial(ownMaterial_);
    image->SetEnabled(true);
}

void UIBlur::SetTopObjectsActive(bool active) {
    for (const Ref<SceneObject>& object : m_TopShowObjs) {
        if (object) object->SetActive(active);
    }
}

void UIBlur::WhenDisabled() {
    StopAllTasks();
    // Without a result, the capture may have been stopped before it could show the top objects
    // again.
    if (!result_) SetTopObjectsActive(true);
    // Hides the image, because the texture pool reuses `result_` for other pictures.
    if (const auto image = Owner().GetComponent<Image>()) image->SetEnabled(false);
    // Clearing `result_` also makes `WhenResized` do nothing until the next capture.
    RenderTexture::ReturnToPool(std::exchange(result_, nullptr));
    if (const Ref<Camera> camera = std::exchange(disabledCamera_, nullptr)) camera->SetEnabled(true);
}

// The clone from `ShowResult` belongs to this component and is kept while it is disabled, so it is
// destroyed only here.
void UIBlur::WhenDestroyed() { Destroy(ownMaterial_); }
