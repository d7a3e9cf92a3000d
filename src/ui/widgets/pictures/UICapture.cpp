#include "ui/widgets/pictures/UICapture.h"

#include "engine/graphics/Camera.h"
#include "engine/graphics/Graphics.h"
#include "engine/graphics/assets/PictureFile.h"
#include "engine/graphics/assets/RenderTexture.h"
#include "engine/platform/Screen.h"
#include "engine/storage/Files.h"
#include "engine/storage/Folders.h"
#include "ui/widgets/PlainWidgets.h"

namespace Qelt::UI {

REGISTER_TYPE(UICapture);

void UICapture::CaptureFrame(const Rect& rect) {
    const Rect area = Fit(rect);
    if (area.IsEmpty()) return;

    Camera& camera = *Camera::Main();
    const Ref<RenderTexture> target = RenderTexture::Create("Capture", Screen::Width(), Screen::Height());
    const Ref<RenderTexture> ownTarget = std::exchange(camera.targetTexture, target);
    camera.Render();
    camera.targetTexture = ownTarget;
    Keep(Graphics::Read(*target, area));
    DestroyNow(target);
    if (const auto image = Owner().GetComponent<QeltRawImage>()) image->SetTexture(texture_);
}

Result<UICapture::SavedImage> UICapture::CaptureScreenUI(const Rect& rect) {
    const Rect area = Fit(Rect::FromMinMax(rect.Min(), Screen::Size() - rect.Min()));
    if (area.IsEmpty()) return Failure{"the margins leave nothing of the screen"};
    Keep(Graphics::ReadScreen(area));
    return SaveImage();
}

Result<UICapture::SavedImage> UICapture::SaveImage() const {
    if (!texture_) return Failure{"nothing has been captured"};
    SavedImage saved{Folders::Persistent() / "ScreenShot.jpg", PictureFile::EncodeJpeg(texture_->Pixels())};
    if (const Status written = Files::Write(saved.fileName, saved.jpeg); !written) return Failure{written.Error()};
    return saved;
}

Rect UICapture::Fit(const Rect& wanted) {
    const Rect onScreen = wanted.Intersection(Rect::FromMinSize({}, Screen::Size()));
    const int width = Maths::TruncateToInt(onScreen.width);
    const int height = Maths::TruncateToInt(onScreen.height);
    if (!Picture::IsValidSize(width, height) || width == 0 || height == 0) return {};
    if (!texture_) texture_ = Texture::Create("Capture", Picture(width, height, {0, 0, 0}), TextureFilter::Linear);
    return Rect::FromMinSize({std::floor(onScreen.x), std::floor(onScreen.y)},
                             Vector2(std::min(width, texture_->Width()), std::min(height, texture_->Height())));
}

void UICapture::Keep(Picture picture) {
    for (Color32& pixel : picture.Pixels()) pixel.a = 255;
    texture_->Paste(picture, 0, texture_->Height() - picture.Height());
}

}  // namespace Qelt::UI
