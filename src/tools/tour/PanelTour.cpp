#include "tools/tour/TourGate.h"
#include "ui/panels/GameHooks.h"
#include "ui/panels/WndMgr.h"

namespace Tour {

/// Opens the first panel of the scene "PanelTour", which shows panels and notices without the game.
class PanelTour final : public Component {
    void FirstFrame() override {
        // The box for a lost connection must not restart the login, because this scene has no login.
        UI::GameHooks::Get().restart = nullptr;
        UI::WndMgr::Show<TourGate>();
    }
};

REGISTER_TYPE(PanelTour);

}  // namespace Tour
