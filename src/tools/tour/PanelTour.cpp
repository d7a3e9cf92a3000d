#include "tools/tour/TourGate.h"
#include "ui/panels/WndMgr.h"

namespace Tour {

/// The one component of the scene.
class PanelTour final : public Component {
    void FirstFrame() override { UI::WndMgr::Show<TourGate>(); }
};

REGISTER_TYPE(PanelTour);

}  // namespace Tour
