#pragma once

#include "base/Result.h"
#include "developer/overlay/panels/VisibilityPanels.h"
#include "developer/overlay/widgets/UISliderValue.h"

class Text;

namespace Qelt::TechArtTool {

/// The Capture page of the graphics overlay. Saves pictures of the map, without panels, to the folder "_Screenshots" in
/// the save folder.
class UIDebugCapture final : public UIDebugVisibilityBase {
public:
    static void Describe(Fields& fields);

    /// The flash effect. Deactivated and activated after each saved picture, to start the effect again.
    Ref<SceneObject> goFlash;
    Ref<Text> txtDimensions;
    /// The picture's size, as a multiple of the screen's size. Rounded down to a whole number.
    Ref<UISliderValue> uiScale;
    /// The file name, without folder and extension.
    Ref<InputField> uiName;
    Ref<Toggle> uiCrop;

    /// Shows and returns the screen's size. Ignores `scale`.
    Vector2 SetDimension(float scale);
    void OnScaleEdit(float scale) { SetDimension(scale); }
    /// Sets the file name to the user's name and the local time.
    void BtnRefreshName();
    /// Logs the path of the saved file, or an error.
    void BtnScreenshot(bool /*unused*/);

private:
    void WhenEnabled() override { goFlash->SetActive(false); }
    void FirstFrame() override;
    /// Saves a picture and returns its path.
    Result<std::string> Capture();
};

}  // namespace Qelt::TechArtTool
