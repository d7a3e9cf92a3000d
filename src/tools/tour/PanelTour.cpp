#include "tools/tour/TourGate.h"
#include "ui/panels/GameHooks.h"
#include "ui/panels/WndMgr.h"

namespace Tour {

/// The one component of the scene.
class PanelTour final : public Component {
    void FirstFrame() override {
        // There is no login here for the box of the lost link to begin anew.
        UI::GameHooks::Get().restart = nullptr;
        UI::WndMgr::Show<TourGate>();
    }
};

REGISTER_TYPE(PanelTour);

}  // namespace Tour
