#pragma once

#include "engine/ui/UiRect.h"

namespace Wn3 {

/// A marquee: the content, anchored by its left edge, runs out to the left and comes in again from the right.
class AutoScroll final : public Component {
public:
    static void Describe(Fields& fields);

    /// Units a second.
    float speed = 8;
    float tolerance = 10;
    Ref<UiRect> scrollItem;
    /// Empty: the object's own rect.
    Ref<UiRect> viewport;

    /// Puts the content back at the start.
    void Reset();
    /// Does nothing: there is one content.
    void AddItem(int /*id*/) {}

private:
    void FirstFrame() override;
    void EachFrame() override;
};

}  // namespace Wn3
