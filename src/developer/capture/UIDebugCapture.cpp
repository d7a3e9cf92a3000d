/*
 * Takes the name, scale and crop switch from the page's controls, has the map camera's picture
 * written to a PNG file and logs the outcome. `FirstFrame` fills in the size and the name, so a
 * picture can be taken without typing. `BtnScreenshot` runs `Capture`, which checks the name and
 * the camera before it asks for a picture, and the flash starts only after a successful save.
 */
#include "developer/capture/UIDebugCapture.h"

#include "base/DateTime.h"
#include "base/Format.h"
#include "base/Log.h"
#include "developer/capture/CameraViewScreenshot.h"
#include "developer/overlay/widgets/UIEventSyncExtensions.h"
#include "engine/device/UserName.h"
#include "engine/loop/Time.h"
#include "engine/platform/Screen.h"
#include "engine/storage/Folders.h"
#include "engine/ui/graphics/Text.h"
#include "map/hosts/MapMgr.h"

namespace Qelt::TechArtTool {

REGISTER_TYPE(UIDebugCapture);

namespace {

/// Rejects empty names and all names that could refer to another folder.
bool IsPlainFileName(std::string_view name) {
    constexpr char kSeparators[] = {'/', '\\', '\0'};
    // The length is passed because the list contains a null character, at which a search for a C
    // string would stop.
    return !name.empty() && name.find_first_of(kSeparators, 0, std::size(kSeparators)) == name.npos &&
           name.find("..") == name.npos;
}

}  // namespace

void UIDebugCapture::Describe(Fields& fields) {
    UIDebugVisibilityBase::Describe(fields);
    fields.Field("goFlash", &UIDebugCapture::goFlash);
    fields.Field("txtDimensions", &UIDebugCapture::txtDimensions);
    fields.Field("uiScale", &UIDebugCapture::uiScale);
    fields.Field("uiName", &UIDebugCapture::uiName);
    fields.Field("uiCrop", &UIDebugCapture::uiCrop);
    fields.Operation("BtnRefreshName", &UIDebugCapture::BtnRefreshName);
    fields.Operation("BtnScreenshot", &UIDebugCapture::BtnScreenshot);
}

void UIDebugCapture::FirstFrame() {
    uiScale->Init(nullptr, Bind(this, &UIDebugCapture::OnScaleEdit), nullptr);
    SetDimension(uiScale->Get());
    BtnRefreshName();
}

Vector2 UIDebugCapture::SetDimension(float /*scale*/) {
    txtDimensions->SetText(Format("{0}x{1}px", Screen::Width(), Screen::Height()));
    return Screen::Size();
}

// At 14:07 in March, the name has 07 in the month's place and 03 in the minutes' place.
void UIDebugCapture::BtnRefreshName() {
    // Minutes and months are exchanged intentionally.
    const std::string time = DateTime{Time::LocalTicks()}.ToString("yyyy_mm_dd-HH_MM_ss");
    UIEventSyncExtensions::Set(*uiName, UserName() + "_" + time);
}

void UIDebugCapture::BtnScreenshot(bool) {
    const Result<std::string> file = Capture();
    if (!file) return Log::Error("No screenshot was saved: " + file.Error());
    Log::Info("Saved the screenshot " + *file);
    goFlash->SetActive(false);
    goFlash->SetActive(true);
}

Result<std::string> UIDebugCapture::Capture() {
    const std::string& name = uiName->GetText();
    if (!IsPlainFileName(name)) return Failure{"the name must not be empty or contain a separator or \"..\""};
    const Ref<Camera> camera = Map::MapMgr::MapCamera();
    if (!camera) return Failure{"there is no map camera"};

    const std::filesystem::path file = Folders::Persistent() / "_Screenshots" / (name + ".png");
    // A slider value of 2.9 gives a scale of 2, so a screen of 1920 x 1080 gives 3840 x 2160
    // pixels before cropping.
    const float scale = uiScale->Get();
    const Result<Ref<Texture>> picture = CameraViewScreenshot::SaveScreenshotToFile(
        *camera, file, SetDimension(scale), Maths::TruncateToInt(scale), uiCrop->IsOn());
    if (!picture) return Failure{picture.Error()};
    // Only the file is needed here, and the caller owns the texture. Without this line, each
    // picture would leave a texture behind.
    Destroy(*picture);
    return file.string();
}

}  // namespace Qelt::TechArtTool
