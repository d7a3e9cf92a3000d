#pragma once

#include <functional>

#include "engine/ui/UiComponent.h"

namespace Qelt::UI {

/// The invisible layer behind a panel's content that keeps the pointer from the panels below, and tells the map's
/// touch input what may still reach the map. It is sized in its first frame, and grows with its panel.
class QeltUIMaskLayer : public UiComponent {
public:
    static void Describe(Fields& fields);

    /// The layer under the touch that the map's input examined last, which sets and clears this.
    static inline Ref<QeltUIMaskLayer> m_GlobalBlockClick;

    bool BlockDrag = false;
    /// When set, it decides `BlockDrag` for each touch, by its screen point.
    std::function<bool(Vector2)> JudgePostionDrag;
    /// When set, it decides `BlockClick` for each touch, by its screen point.
    std::function<bool(Vector2)> JudgePostionClick;

    bool BlockClick() const { return blockClick_; }
    /// Also says whether the layer's image is hit by the pointer, as it is until this is first called.
    void SetBlockClick(bool block);
    /// Has `JudgePostionDrag` and `JudgePostionClick` decide. The layer is hit as before, so that they hear of the next
    /// touch too.
    void Judge(Vector2 position);

    void AddRequiredComponents(SceneObject& owner) override;

protected:
    void FirstFrame() override;

private:
    bool blockClick_ = false;
};

}  // namespace Qelt::UI
