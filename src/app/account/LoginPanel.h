#pragma once

#include "ui/panels/UIBase.h"

namespace UI {

/// A card over the blurred background whose contents belong to one login. However it is hidden, it leaves, and the
/// background goes with the last of its kind; a login that begins anew closes it. Each showing fills it by `Refresh`.
class LoginPanel : public UIBase {
public:
    /// Closes every login panel.
    static void CloseAll();

    bool LeavesWhenHidden() const override { return true; }

protected:
    LoginPanel() : UIBase(EPopPanelType::Mask) {}

    void OnShown() override;

    void SetTitle(std::string_view key);
    /// The card is as high as in its template, less `spare`.
    void ShortenCard(float spare);

    /// Gives an object with a pointer listener this one answer, or none. The end of a drag is no tap.
    static void SetTap(SceneObject& object, Callback<> answer);
    /// Fills the label at `path` below `cell`, which shows as much of a long text as fits.
    static void SetLabel(const SceneObject& cell, std::string_view path, std::string_view text);
    /// Asks in a box that must be answered. Both texts are keys.
    static void Confirm(std::string_view title, std::string_view question, Callback<> whenConfirmed);

private:
    std::optional<float> fullHeight_;
};

}  // namespace UI
