#include "tools/tour/TourGate.h"
#include "ui/panels/GameHooks.h"
#include "ui/panels/WndMgr.h"

namespace Tour {

/// Opens the first panel of the tour.
class PanelTour final : public Component {
    void FirstFrame() override {
        // The box for a lost connection must not restart the login, because this scene has no login.
        UI::GameHooks::Get().restart = nullptr;
        UI::WndMgr::Show<TourGate>();
    }
};

REGISTER_TYPE(PanelTour);

}  // namespace Tour
