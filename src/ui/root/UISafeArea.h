#pragma once

#include "engine/ui/UiRect.h"

namespace Qelt {

/// Keeps the anchors of its rect, which should fill the canvas, on the part of the screen that nothing covers. An
/// object without a rect is destroyed.
class UISafeArea : public Component {
public:
    static void Describe(Fields& fields);

    bool ConformX = true;
    bool ConformY = true;
    /// A cut-out on one side becomes an inset on both.
    bool MirrorX = true;

protected:
    /// Takes the safe area in pixels and gives what was made of it.
    virtual Rect ApplySafeArea(Rect area);

    void WhenCreated() override;
    void EachFrame() override { Refresh(); }

private:
    void Refresh();

    Ref<UiRect> panel_;
    Rect lastSafeArea_;
};

}  // namespace Qelt
