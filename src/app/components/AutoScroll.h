#pragma once

#include "engine/ui/UiRect.h"

namespace Wn3 {

/// A marquee: `scrollItem` moves out of the viewport to the left and comes back from the right. The anchor of
/// `scrollItem` must be its left edge.
class AutoScroll final : public Component {
public:
    static void Describe(Fields& fields);

    /// In units per second.
    float speed = 8;
    float tolerance = 10;
    Ref<UiRect> scrollItem;
    /// If empty, the object's own rect.
    Ref<UiRect> viewport;

    /// Moves `scrollItem` back to its start position.
    void Reset();
    /// Does nothing: there is only one item.
    void AddItem(int /*id*/) {}

private:
    void FirstFrame() override;
    void EachFrame() override;
};

}  // namespace Wn3
