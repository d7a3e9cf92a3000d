#pragma once

#include "ui/panels/UIBase.h"

/// The scene "PanelTour", which shows panels and notices without the game: `muster --scene PanelTour`.
namespace Tour {

/// A full-screen card with a list of buttons. Its template has the name of the class.
class TourPanel : public UI::UIBase {
protected:
    TourPanel() : UIBase(UI::EPopPanelType::FullScreen) {}

    /// Returns the text with the key "LC_TOUR_" + `name`.
    static std::string TextOf(std::string_view name);

    /// Overrides must call this function.
    void OnLoad() override { AddClick("Root/Back", Bind(this, &TourPanel::GoBack)); }
    void AddButton(const std::string& name, Callback<> action) { AddClick("Root/Buttons/" + name, std::move(action)); }

private:
    std::string assetPath() const override { return "Tour/" + Name(); }
    /// A tap on the mask of a message box can close the top panel of the stack, even if that panel is not the message
    /// box. Returns false, so that such a tap does not close this panel.
    bool HidesOnMask() const override { return false; }
    void GoBack();
};

}  // namespace Tour
