/*
 * Drives the one loading screen through static functions, which reach it through a reference kept
 * here. A created screen registers itself in `WhenCreated` and destroys its predecessor there, so
 * `Reload` only has to copy the downloaded object. `HideLoading` merely deactivates the screen
 * unless it is told to destroy it, so `ShowLoading` can activate the same one again.
 */
#include "app/loading/LogoLoading.h"

#include "base/Guard.h"
#include "core/entrance/AppInfo.h"
#include "core/resources/manifest/Helper.h"
#include "engine/bundles/MountedBundle.h"
#include "engine/platform/Screen.h"
#include "engine/scene/Templates.h"
#include "engine/storage/Folders.h"
#include "engine/ui/UiFrame.h"
#include "engine/ui/canvas/CanvasScaler.h"
#include "engine/ui/controls/Slider.h"
#include "engine/ui/graphics/Image.h"
#include "engine/ui/graphics/Text.h"

REGISTER_TYPE(LogoLoading);

namespace {

// 0.5625, the width divided by the height of an upright 1080 x 1920 screen.
constexpr float kStandardAspect = 1080.f / 1920;
constexpr float kRemovalDelay = 1;

Ref<LogoLoading> gLogoLoading;

}  // namespace

void LogoLoading::Describe(Fields& fields) {
    fields.Field("_UIRootCanvasScaler", &LogoLoading::scaler_);
    fields.Field("m_Background", &LogoLoading::background_);
    fields.Field("m_Slider", &LogoLoading::slider_);
    fields.Field("m_Label", &LogoLoading::label_);
    fields.Field("m_ver", &LogoLoading::version_);
    fields.Field("m_NetworkErrorMark", &LogoLoading::networkErrorMark_);
}

void LogoLoading::ShowLoading(float progress, const std::string& label, bool issinglelogo) {
    if (!gLogoLoading) return;
    gLogoLoading->LoadingShow();
    if (!label.empty()) gLogoLoading->label_->SetText(label);
    SetProgress(progress);
    gLogoLoading->slider_->Owner().SetActive(issinglelogo);
    const std::string version = Qelt::AppInfo::Version().value_or("");
    if (!version.empty()) gLogoLoading->version_->SetText("ver " + version);
}

// Unlike `ShowLoading`, this does not activate the screen, and an empty label clears the text.
void LogoLoading::UpdateLoading(float progress, const std::string& label) {
    SetProgress(progress);
    if (gLogoLoading) gLogoLoading->label_->SetText(label);
}

std::string LogoLoading::Label() { return gLogoLoading && gLogoLoading->label_ ? gLogoLoading->label_->GetText() : ""; }

float LogoLoading::Progress() { return gLogoLoading && gLogoLoading->slider_ ? gLogoLoading->slider_->Value() : 0; }

void LogoLoading::SetProgress(float progress) {
    if (gLogoLoading && gLogoLoading->slider_) gLogoLoading->slider_->SetValue(progress);
}

void LogoLoading::ToggleNetworkErrorMark(bool show) {
    if (gLogoLoading && gLogoLoading->networkErrorMark_) gLogoLoading->networkErrorMark_->SetActive(show);
}

void LogoLoading::HideLoading(bool isDestory) {
    if (gLogoLoading) gLogoLoading->LoadingHide(isDestory);
}

void LogoLoading::Reload() {
    const std::string name = AB::Helper::LogoLoadingPrefabName();
    // Declared outside the guarded block, so that the bundle is also closed if a step after
    // opening fails. It stays null if opening fails.
    std::shared_ptr<MountedBundle> bundle;
    Guard([&] {
        bundle = *MountedBundle::Open(Folders::Persistent() / name);
        const Ref<SceneObject> original = bundle->Load<SceneObject>(name);
        Templates::Copy(*original)->SetName(original->Name());
        UiFrame::Prepare();  // Makes the background load its picture before the bundle is closed.
    });
    // The copy still uses the loaded assets, so they must outlive the bundle.
    if (bundle) bundle->Close(Content::LoadedAssets::Keep);
}

void LogoLoading::LoadingShow() { Owner().SetActive(true); }

void LogoLoading::LoadingHide(bool isDestory) {
    Owner().SetActive(false);
    if (isDestory) Destroy(&Owner(), kRemovalDelay);
}

void LogoLoading::CanvasScaler() {
    const Vector2 screen = Screen::Size();
    // The match is 0 up to the standard aspect and then grows: 1080 x 2400 gives 0, and 1536 x
    // 2048 gives 0.75 - 0.5625 = 0.1875. If a side is 0, there is no usable aspect, and the old
    // match stays.
    if (screen.x > 0 && screen.y > 0) scaler_->match = std::max(0.f, screen.x / screen.y - kStandardAspect);
}

void LogoLoading::WhenCreated() {
    if (gLogoLoading) Destroy(&gLogoLoading->Owner());
    gLogoLoading = this;
    CanvasScaler();
}
