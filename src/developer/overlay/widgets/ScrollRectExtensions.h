#pragma once

#include "engine/scene/SceneObject.h"
#include "engine/ui/UiFrame.h"
#include "engine/ui/controls/ScrollArea.h"

namespace Qelt::TechArtTool {

class ScrollRectExtensions {
public:
    /// The local position for the content of `area` at which its `child` is in view, after laying out what has changed.
    static Vector2 GetSnapToPositionToBringChildIntoView(ScrollArea& area, const SceneObject& child) {
        UiFrame::Prepare();
        return -(area.View().Owner().LocalPosition().XY() + child.LocalPosition().XY());
    }
};

}  // namespace Qelt::TechArtTool
