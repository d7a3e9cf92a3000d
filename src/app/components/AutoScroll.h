#pragma once

#include "engine/ui/UiRect.h"

namespace Wn3 {

/// A marquee: `scrollItem` moves to the left through the viewport and comes back from the right. Its pivot must be at
/// its left edge, and its anchor at the left edge of the viewport.
class AutoScroll final : public Component {
public:
    static void Describe(Fields& fields);

    /// In units per second.
    float speed = 8;
    float tolerance = 10;
    Ref<UiRect> scrollItem;
    /// If null, the rect of this component's object is used.
    Ref<UiRect> viewport;

    /// Sets the anchored position of `scrollItem` to (0, 0).
    void Reset();
    /// Does nothing: there is only one item.
    void AddItem(int /*id*/) {}

private:
    void FirstFrame() override;
    void EachFrame() override;
};

}  // namespace Wn3
