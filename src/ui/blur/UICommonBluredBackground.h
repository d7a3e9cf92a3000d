#pragma once

#include "engine/object/CallbackList.h"
#include "engine/scene/Component.h"

class Image;
class RawImage;
class RenderTexture;
class Wait;

/// The shared background behind panels: a blurred picture of the scene or, if there is no picture, a dark transparent
/// colour. When created, also starts the music of the loading screen, unless the music is switched off.
class UICommonBluredBackground final : public Component {
public:
    static void Describe(Fields& fields);

    /// True from `Show` to `Hide`, even before the picture is taken.
    bool IsShow() const { return isShow_; }
    /// Shows the background and then calls `onShown`. If the background was hidden and `reblur` is true, first waits
    /// for a new picture, at the latest until the next frame. If `Hide` is called during this wait, `onShown` is still
    /// called.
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
    CallbackList<> pendingCallbacks_;
    bool isShow_ = false;
    bool blurPending_ = false;
};
