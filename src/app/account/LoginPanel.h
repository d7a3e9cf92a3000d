#pragma once

#include "ui/panels/UIBase.h"

namespace UI {

/// The base of the account panels: a card over the blurred background. A hidden panel is closed, since its contents
/// belong to one login, and a new login closes all of them. `Refresh` fills the panel each time it is shown.
class LoginPanel : public UIBase {
public:
    /// Closes every login panel.
    static void CloseAll();

    bool LeavesWhenHidden() const override { return true; }

protected:
    LoginPanel() : UIBase(EPopPanelType::Mask) {}

    void OnShown() override;

    void SetTitle(std::string_view key);
    /// Sets the card's height to that of the template minus `spare`.
    void ShortenCard(float spare);

    /// Replaces the tap handlers of an object with a `PointerListener`. The end of a drag is not a tap. `answer` may be
    /// empty.
    static void SetTap(SceneObject& object, Callback<> answer);
    /// Sets the text of the label at `path` below `cell`. A long text is cut off.
    static void SetLabel(const SceneObject& cell, std::string_view path, std::string_view text);
    /// Opens a message box that must be answered. Both texts are keys.
    static void Confirm(std::string_view title, std::string_view question, Callback<> whenConfirmed);

private:
    std::optional<float> fullHeight_;
};

}  // namespace UI
