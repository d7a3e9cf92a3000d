#pragma once

#include "engine/scene/Component.h"

namespace Qelt::TechArtTool {

class UIDebugGraphic;

/// Makes the map's debug event show and hide the graphics overlay, in developers' scenes. Use only one per scene,
/// because each adds a listener and two would cancel each other out.
class DebugSceneStart final : public Component {
public:
    /// Empty until `LoadUI` is first called.
    static inline Ref<UIDebugGraphic> uiDebug;

    /// Shows or hides the overlay. Loads it at the first call; if that fails, the next call tries again.
    static void LoadUI();

private:
    void FirstFrame() override;
};

}  // namespace Qelt::TechArtTool
