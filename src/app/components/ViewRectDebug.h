#pragma once

#include "base/OrderedMap.h"
#include "engine/gizmos/Gizmo.h"
#include "engine/maths/Color.h"
#include "engine/maths/Rect.h"

namespace Wn3 {

struct ViewRectDebugInfo {
    std::string name;
    /// In world coordinates. The rect's y is the world's z.
    Rect viewRect;
    Color color;
    bool enable = true;
};

/// Draws named rectangles on the ground for developers, while gizmos are shown.
class ViewRectDebug final : public Gizmo {
public:
    /// The instance that was created last, or null if that instance is destroyed.
    static Ref<ViewRectDebug> Instance();
    /// Creates an instance on a new object that survives scene loads.
    static void Create(std::string name);
    static void Destroy();
    /// Draws an outline for one frame. Does nothing without a running instance.
    static void DrawRect(const Rect& rect, Color color);

    OrderedMap<std::string, ViewRectDebugInfo>& ViewRects() { return m_ViewRects; }
    /// Adds or replaces the rectangle with this name. An existing entry keeps its `enable`.
    void SetViewRect(const std::string& name, const Rect& rect, Color color);

private:
    void WhenCreated() override;
    void LateInFrame() override;
    void DrawGizmos(GizmoPen& pen) override;

    OrderedMap<std::string, ViewRectDebugInfo> m_ViewRects;
    /// The rectangles that `DrawRect` has added since the last `LateInFrame`.
    std::vector<ViewRectDebugInfo> requested_;
    /// The rectangles from `DrawRect` that are drawn in this frame.
    std::vector<ViewRectDebugInfo> drawn_;
};

}  // namespace Wn3
