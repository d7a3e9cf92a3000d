#pragma once

#include "engine/scene/Component.h"

namespace Qelt::TechArtTool {

class UIDebugGraphic;

/// In a developer's scene: from its first frame on, the map's debug-popup event shows and hides the graphics overlay.
/// Each of these adds a listener that stays, so two of them undo each other.
class DebugSceneStart final : public Component {
public:
    /// Empty until it is first asked for.
    static inline Ref<UIDebugGraphic> uiDebug;

    /// Shows the overlay or hides it. If it cannot be loaded, the next call tries again.
    static void LoadUI();

private:
    void FirstFrame() override;
};

}  // namespace Qelt::TechArtTool
