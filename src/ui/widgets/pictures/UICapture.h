#pragma once

#include "base/Bytes.h"
#include "base/Result.h"
#include "engine/graphics/assets/Texture.h"
#include "engine/maths/Rect.h"
#include "engine/scene/Component.h"

namespace Qelt::UI {

/// Captures pictures into one texture. The texture keeps the size of the first picture. Rectangles are in screen pixels
/// and are clipped to the screen and to the texture.
class UICapture final : public Component {
public:
    struct SavedImage {
        std::string fileName;
        Bytes jpeg;
    };

    /// Renders the main camera and shows the picture in the `QeltRawImage` on this object, if there is one.
    void CaptureFrame(const Rect& rect);
    void CaptureScreen(const Rect& rect) { CaptureFrame(rect); }

    /// Captures the screen as it was last drawn and saves the picture. Cuts off `rect.x` pixels on the left and on the
    /// right, and `rect.y` pixels at the top and at the bottom. Ignores the size of `rect`.
    Result<SavedImage> CaptureScreenUI(const Rect& rect);
    /// Saves the picture as "ScreenShot.jpg" in the persistent folder.
    Result<SavedImage> SaveImage() const;

private:
    void WhenDestroyed() override { Destroy(texture_); }
    /// Creates the texture if necessary. Returns the part of `wanted` that fits the screen and the texture.
    Rect Fit(const Rect& wanted);
    void Keep(Picture picture);

    Ref<Texture> texture_;
};

}  // namespace Qelt::UI
