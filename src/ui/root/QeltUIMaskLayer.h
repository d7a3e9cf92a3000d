#pragma once

#include <functional>

#include "engine/ui/UiComponent.h"

namespace Qelt::UI {

/// The invisible layer behind a panel's content. Blocks the pointer for the panels below. `BlockClick` and `BlockDrag`
/// decide whether the map ignores clicks and drags on the layer. The layer gets its size in its first frame, and is
/// then resized with the panel.
class QeltUIMaskLayer : public UiComponent {
public:
    static void Describe(Fields& fields);

    /// The mask under the last touch, or null. Set and cleared by the map's touch input.
    static inline Ref<QeltUIMaskLayer> m_GlobalBlockClick;

    bool BlockDrag = false;
    /// If set, decides `BlockDrag` for each touch. Receives the touch's screen position.
    std::function<bool(Vector2)> JudgePostionDrag;
    /// If set, decides `BlockClick` for each touch. Receives the touch's screen position.
    std::function<bool(Vector2)> JudgePostionClick;

    bool BlockClick() const { return blockClick_; }
    /// If `block` is true, the layer blocks clicks on the map, and blocks the pointer for the panels below. If `block`
    /// is false, the layer blocks neither. A new layer blocks only the pointer for the panels below.
    void SetBlockClick(bool block);
    /// Updates `BlockDrag` and `BlockClick` for a touch at `position`. Does not change whether the pointer hits the
    /// layer, so that later touches are checked too.
    void UpdateBlocking(Vector2 position);

    void AddRequiredComponents(SceneObject& owner) override;

protected:
    void FirstFrame() override;

private:
    bool blockClick_ = false;
};

}  // namespace Qelt::UI
