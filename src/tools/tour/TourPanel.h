#pragma once

#include "ui/panels/UIBase.h"

/// A scene for looking at panels and notices without the game: `muster --scene PanelTour`.
namespace Tour {

/// A full-screen card with a list of buttons and a way back. Its template is named after it.
class TourPanel : public UI::UIBase {
protected:
    TourPanel() : UIBase(UI::EPopPanelType::FullScreen) {}

    /// One of the tour's texts, in the current language.
    static std::string TextOf(std::string_view name);

    /// An override calls this one.
    void OnLoad() override { AddClick("Root/Back", Bind(this, &TourPanel::GoBack)); }
    void AddButton(const std::string& name, Callback<> action) { AddClick("Root/Buttons/" + name, std::move(action)); }

private:
    std::string assetPath() const override { return "Tour/" + Name(); }
    /// The mask of a box that was shown before closes whatever lies on top of the stack: not the tour, though.
    bool HidesOnMask() const override { return false; }
    void GoBack();
};

}  // namespace Tour
