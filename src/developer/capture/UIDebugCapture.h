#pragma once

#include "base/Result.h"
#include "developer/overlay/panels/VisibilityPanels.h"
#include "developer/overlay/widgets/UISliderValue.h"

class Text;

namespace Qelt::TechArtTool {

/// The Capture page of the graphics overlay. It saves what the map's camera sees, and so no panel, into "_Screenshots"
/// in the save folder.
class UIDebugCapture final : public UIDebugVisibilityBase {
public:
    static void Describe(Fields& fields);

    /// Starts anew after each picture that was saved.
    Ref<SceneObject> goFlash;
    Ref<Text> txtDimensions;
    /// Only its whole part counts.
    Ref<UISliderValue> uiScale;
    /// Without folder and ending.
    Ref<InputField> uiName;
    Ref<Toggle> uiCrop;

    /// Shows and gives the screen's size, whatever the scale.
    Vector2 SetDimension(float scale);
    void OnScaleEdit(float scale) { SetDimension(scale); }
    /// Fills in the user's name and the time.
    void BtnRefreshName();
    /// Logs where the file went, or why there is none.
    void BtnScreenshot(bool /*unused*/);

private:
    void WhenEnabled() override { goFlash->SetActive(false); }
    void FirstFrame() override;
    /// Saves a picture and gives the file's path.
    Result<std::string> Capture();
};

}  // namespace Qelt::TechArtTool
