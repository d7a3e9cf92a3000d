#pragma once

#include "base/Bytes.h"
#include "base/Result.h"
#include "engine/graphics/assets/Texture.h"
#include "engine/maths/Rect.h"
#include "engine/scene/Component.h"

namespace Qelt::UI {

/// Takes photographs into one texture, which keeps the size of the first. Rectangles are screen pixels, and are cut to
/// fit the screen and the texture.
class UICapture final : public Component {
public:
    struct SavedImage {
        std::string fileName;
        Bytes jpeg;
    };

    /// What the main camera sees, shown in the `QeltRawImage` on this object.
    void CaptureFrame(const Rect& rect);
    void CaptureScreen(const Rect& rect) { CaptureFrame(rect); }

    /// The screen as it was last drawn, without margins of `rect`'s x and y on all sides, and saved.
    Result<SavedImage> CaptureScreenUI(const Rect& rect);
    /// As "ScreenShot.jpg" in the persistent folder.
    Result<SavedImage> SaveImage() const;

private:
    void WhenDestroyed() override { Destroy(texture_); }
    /// Makes the texture if need be, and gives the part of `wanted` that can be copied into it.
    Rect Fit(const Rect& wanted);
    void Keep(Picture picture);

    Ref<Texture> texture_;
};

}  // namespace Qelt::UI
