#pragma once

#include "base/Result.h"
#include "developer/overlay/panels/VisibilityPanels.h"
#include "developer/overlay/widgets/UISliderValue.h"

class Text;

namespace Qelt::TechArtTool {

/// The Capture page of the graphics overlay. It saves pictures of the map's camera, without panels, to the folder
/// "_Screenshots" in the save folder.
class UIDebugCapture final : public UIDebugVisibilityBase {
public:
    static void Describe(Fields& fields);

    /// Contains the flash effect. Deactivated and activated after each saved picture, to start the effect again.
    Ref<SceneObject> goFlash;
    Ref<Text> txtDimensions;
    /// Rounded down to a whole number.
    Ref<UISliderValue> uiScale;
    /// The file name, without folder and extension.
    Ref<InputField> uiName;
    Ref<Toggle> uiCrop;

    /// Shows and returns the screen's size. Ignores `scale`.
    Vector2 SetDimension(float scale);
    void OnScaleEdit(float scale) { SetDimension(scale); }
    /// Sets a name made of the user's name and the time.
    void BtnRefreshName();
    /// Logs the path of the saved file, or an error.
    void BtnScreenshot(bool /*unused*/);

private:
    void WhenEnabled() override { goFlash->SetActive(false); }
    void FirstFrame() override;
    /// Returns the path of the saved file.
    Result<std::string> Capture();
};

}  // namespace Qelt::TechArtTool
