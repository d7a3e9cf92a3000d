#pragma once

#include "ui/panels/UIBase.h"

namespace UI {

/// The base of the account panels: a card over the blurred background. `Refresh` fills the panel each time it is shown.
/// Hiding a panel also removes it from the stack of `WndMgr`, so the next `WndMgr::Show` calls `OnInit` again.
class LoginPanel : public UIBase {
public:
    static void CloseAll();

    bool LeavesWhenHidden() const override { return true; }

protected:
    LoginPanel() : UIBase(EPopPanelType::Mask) {}

    void OnShown() override;

    void SetTitle(std::string_view key);
    /// Sets the card's height to its height in the template minus `spare`.
    void ShortenCard(float spare);

    /// Replaces the tap handlers of `object`, which must have a `PointerListener`. If `answer` is empty, a tap does
    /// nothing. The end of a drag is not a tap.
    static void SetTap(SceneObject& object, Callback<> answer);
    /// Sets the text of the label at `path` below `cell`. A long text is cut off.
    static void SetLabel(const SceneObject& cell, std::string_view path, std::string_view text);
    /// Opens a message box that must be answered. `title` and `question` are localization keys.
    static void Confirm(std::string_view title, std::string_view question, Callback<> whenConfirmed);

private:
    std::optional<float> fullHeight_;
};

}  // namespace UI
