#pragma once

#include "engine/scene/Component.h"

namespace Qelt::TechArtTool {

class UIDebugGraphic;

/// Shows or hides the graphics overlay at each debug event of the map, in developers' scenes. Use only one in a scene,
/// because a second one would undo each change of the first.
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
