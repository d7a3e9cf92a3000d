#pragma once

#include "engine/scene/SceneObject.h"
#include "engine/ui/UiFrame.h"
#include "engine/ui/controls/ScrollArea.h"

namespace Qelt::TechArtTool {

class ScrollRectExtensions {
public:
    /// Updates the layout. Returns the local position to which the content of `area` must be moved to show `child`.
    static Vector2 GetSnapToPositionToBringChildIntoView(ScrollArea& area, const SceneObject& child) {
        UiFrame::Prepare();
        return -(area.View().Owner().LocalPosition().XY() + child.LocalPosition().XY());
    }
};

}  // namespace Qelt::TechArtTool
