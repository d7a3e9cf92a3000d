#pragma once

#include "base/OrderedMap.h"
#include "engine/graphics/MeshRenderer.h"

namespace Wn3 {

struct ViewRectDebugInfo {
    std::string name;
    /// Its x and y are the world's x and z.
    Rect viewRect;
    Color color;
    bool enable = true;
};

/// Named rectangles on the ground, for a developer to look at. They are drawn as lines once a scene switches that on.
/// Its object must stay at the world's origin.
class ViewRectDebug final : public Component {
public:
    static void Describe(Fields& fields);

    /// The latest one; empty once that is destroyed.
    static Ref<ViewRectDebug> Instance();
    /// On a new object that survives scene loads.
    static void Create(std::string name);
    static void Destroy();
    /// Has the instance draw an outline in this frame only.
    static void DrawRect(const Rect& rect, Color color);

    bool drawsLines = false;

    OrderedMap<std::string, ViewRectDebugInfo>& ViewRects() { return m_ViewRects; }
    /// An entry that is switched off stays so.
    void SetViewRect(const std::string& name, const Rect& rect, Color color);

private:
    void WhenCreated() override;
    void LateInFrame() override;
    void WhenDestroyed() override;
    void AddOutline(const Rect& rect, Color color);

    OrderedMap<std::string, ViewRectDebugInfo> m_ViewRects;
    /// Two for each line of this frame.
    std::vector<Vertex> lineEnds_;
    Ref<MeshRenderer> renderer_;
    Ref<Mesh> mesh_;
};

}  // namespace Wn3
