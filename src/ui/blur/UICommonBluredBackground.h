#pragma once

#include "engine/object/CallbackList.h"
#include "engine/scene/Component.h"

class Image;
class RawImage;
class RenderTexture;
class Wait;

/// The one background behind all panels that want it: a blurred picture of the scene under a tint, or a dark veil where
/// there is no picture. As the first UI object of a run it also starts the loading music.
class UICommonBluredBackground final : public Component {
public:
    static void Describe(Fields& fields);

    /// From `Show` on, also while the picture is still to be taken.
    bool IsShow() const { return isShow_; }
    /// With `reblur` the picture is taken at the end of the frame, and `onShown` comes then, even if the background was
    /// hidden meanwhile. Otherwise it comes at once; so it does for a second call, which brings the first to its end.
    void Show(bool reblur, Callback<> onShown);
    void Hide();

private:
    Task FinishAfter(Wait wait);
    void FinishBlur();
    void TakePicture();
    void DoShow();
    void SetVisible(bool visible);
    void ReleasePicture();

    void WhenCreated() override;
    void WhenResized() override;
    void WhenDestroyed() override { ReleasePicture(); }

    Ref<RawImage> pictureImage_;
    Ref<Image> maskImage_;

    Ref<RenderTexture> picture_;
    CallbackList<> waiting_;
    bool isShow_ = false;
    bool blurIsDue_ = false;
};
