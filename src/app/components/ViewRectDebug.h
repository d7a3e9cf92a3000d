#pragma once

#include "base/OrderedMap.h"
#include "engine/gizmos/Gizmo.h"
#include "engine/maths/Color.h"
#include "engine/maths/Rect.h"

namespace Wn3 {

struct ViewRectDebugInfo {
    std::string name;
    /// Its x and y are the world's x and z.
    Rect viewRect;
    Color color;
    bool enable = true;
};

/// Named rectangles on the ground, for a developer to look at. They are drawn while gizmos are shown.
class ViewRectDebug final : public Gizmo {
public:
    /// The latest one that was created; empty once it is destroyed.
    static Ref<ViewRectDebug> Instance();
    /// On a new object that survives scene loads.
    static void Create(std::string name);
    static void Destroy();
    /// Has the instance draw an outline in this frame only.
    static void DrawRect(const Rect& rect, Color color);

    OrderedMap<std::string, ViewRectDebugInfo>& ViewRects() { return m_ViewRects; }
    /// An entry that is switched off stays so.
    void SetViewRect(const std::string& name, const Rect& rect, Color color);

private:
    void WhenCreated() override;
    void LateInFrame() override;
    void DrawGizmos(GizmoPen& pen) override;

    OrderedMap<std::string, ViewRectDebugInfo> m_ViewRects;
    /// What `DrawRect` has asked for since the last frame's end.
    std::vector<ViewRectDebugInfo> asked_;
    /// What `DrawRect` has asked for in the frame that is drawn.
    std::vector<ViewRectDebugInfo> inThisFrame_;
};

}  // namespace Wn3
