/*
 * Shows a blurred picture of the scene, or a plain veil colour, and hides part of the main view
 * meanwhile. `Show` either displays the background at once or sets `blurPending_` and starts two
 * waiting tasks. The first task to finish runs `FinishBlur`, which takes the picture, displays it
 * and invokes the waiting callbacks. A resize retakes the picture through the same flag.
 * `picture_` is borrowed from a pool and goes back when it is replaced, hidden or destroyed.
 */
#include "ui/blur/UICommonBluredBackground.h"

#include "base/Guard.h"
#include "engine/platform/Screen.h"
#include "engine/tasks/Task.h"
#include "engine/ui/graphics/Image.h"
#include "engine/ui/graphics/RawImage.h"
#include "foundation/audio/AudioMgr.h"
#include "net/events/EventMgr.h"
#include "ui/blur/Blur.h"
#include "ui/panels/ESortingOrder.h"
#include "ui/panels/GameHooks.h"

REGISTER_TYPE(UICommonBluredBackground);

namespace {

constexpr int kDownSample = 4;
constexpr float kBackgroundSpread = 1.5f;
// The alpha of 0x80 is 128 / 255, so about half of the scene shows through.
constexpr Color kVeil = Color32{0x12, 0x30, 0x5E, 0x80}.ToColor();
/// The control groups of the main city screen that are hidden while the background is visible, as a bit mask.
constexpr int kMainViewGroup = 479;
/// Canvases up to this order, including the loading screen, are part of the blurred picture.
constexpr int kLastCoveredOrder = static_cast<int>(UI::ESortingOrder::BlurdBackground) - 1;

}  // namespace

void UICommonBluredBackground::Describe(Fields& fields) {
    fields.Field("m_ImageBluredBackground", &UICommonBluredBackground::pictureImage_);
    fields.Field("m_ImageMask", &UICommonBluredBackground::maskImage_);
}

void UICommonBluredBackground::Show(bool reblur, Callback<> onShown) {
    // A call while the background is already shown finishes a pending blur first, so that the
    // earlier callbacks run before this one.
    if (std::exchange(isShow_, true)) {
        FinishBlur();
    } else if (reblur) {
        blurPending_ = true;
        pendingCallbacks_.Add(std::move(onShown));
        // Take the picture at the end of this frame. If the frame is already ending, as in a click handler, take the
        // picture in the next frame.
        StartTask(FinishAfter(Wait::EndOfFrame()));
        StartTask(FinishAfter(Wait::NextFrame()));
        return;
    } else {
        DoShow();
    }
    onShown();
}

void UICommonBluredBackground::Hide() {
    if (!std::exchange(isShow_, false)) return;
    // Detaches the picture before it goes back to the pool, because the pool may hand the texture
    // out again.
    pictureImage_->SetTexture(nullptr);
    ReleasePicture();
    SetVisible(false);
    EventMgr::FireEvent(TEventType::HideUIBluredBackground);
}

Task UICommonBluredBackground::FinishAfter(Wait wait) {
    co_await wait;
    FinishBlur();
}

void UICommonBluredBackground::FinishBlur() {
    // The first task clears the flag, so the second one finds nothing to do.
    if (!std::exchange(blurPending_, false)) return;
    if (isShow_) {
        // If the picture fails, `DoShow` finds none and uses the veil.
        if (!Guard([&] { TakePicture(); })) ReleasePicture();
        DoShow();
    }
    // The list is emptied before the call, so callbacks added by a handler wait for the next blur.
    std::exchange(pendingCallbacks_, {}).Invoke();
}

void UICommonBluredBackground::TakePicture() {
    const Ref<Camera> camera = Blur::SceneCamera();
    if (!camera) return;
    ReleasePicture();
    // The width is rounded down and the height up: a 1921 x 1081 screen gives 480 x 271.
    picture_ =
        RenderTexture::FromPool(Screen::Width() / kDownSample, (Screen::Height() + kDownSample - 1) / kDownSample);
    Blur::TakePicture(picture_, camera, kLastCoveredOrder);
    Blur::Apply(picture_, *picture_, kBackgroundSpread);
}

void UICommonBluredBackground::DoShow() {
    pictureImage_->SetTexture(picture_);
    pictureImage_->SetColor(picture_ ? Color::White() : kVeil);
    SetVisible(true);
}

void UICommonBluredBackground::SetVisible(bool visible) {
    pictureImage_->SetEnabled(visible);
    maskImage_->SetEnabled(visible);
    Guard([&] { UI::GameHooks::Get().mainView.setGroupActive(kMainViewGroup, !visible); });
}

void UICommonBluredBackground::ReleasePicture() { RenderTexture::ReturnToPool(std::exchange(picture_, nullptr)); }

void UICommonBluredBackground::WhenResized() {
    // Without a picture there is nothing to retake: a first blur that is still pending reads the
    // new size itself.
    if (!picture_) return;
    blurPending_ = true;
    StartTask(FinishAfter(Wait::EndOfFrame()));
}

// Starts the track only if no source is playing it, so that a second background does not start it
// twice.
void UICommonBluredBackground::WhenCreated() {
    const Ref<AudioMgr> audio = AudioMgr::Instance();
    if (!audio) return;
    audio->ShowMusicAll(audio->IsPlayMusic());
    if (!audio->IsPlayMusic())
        audio->Pause(GameAudioID::music_bg_loading);
    else if (audio->GetPlayingSourceInsCount(GameAudioID::music_bg_loading) == 0)
        audio->PlayMusic(GameAudioID::music_bg_loading);
}
