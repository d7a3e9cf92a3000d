#pragma once

#include "engine/scene/Component.h"

namespace Qelt::TechArtTool {

class UIDebugGraphic;

/// Toggles the graphics overlay each time `MapMgr::PopupDebugUIEvent` is raised. Start only one such component in a
/// process, because a second one would toggle the overlay back.
class DebugSceneStart final : public Component {
public:
    /// Empty until `LoadUI` has loaded the overlay.
    static inline Ref<UIDebugGraphic> uiDebug;

    /// Shows or hides the overlay. Loads it at the first call; if that fails, the next call tries again.
    static void LoadUI();

private:
    void FirstFrame() override;
};

}  // namespace Qelt::TechArtTool
