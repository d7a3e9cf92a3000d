#pragma once

#include "engine/ui/UiRect.h"

namespace Qelt {

/// Keeps the anchors of its rect on the safe area of the screen. The parent must fill the screen. An object without a
/// rect is destroyed.
class UISafeArea : public Component {
public:
    static void Describe(Fields& fields);

    bool ConformX = true;
    bool ConformY = true;
    /// If true, a cut-out on the left or right side adds the same inset on the opposite side.
    bool MirrorX = true;

protected:
    /// Receives the safe area in pixels and returns the area that was applied.
    virtual Rect ApplySafeArea(Rect area);

    void WhenCreated() override;
    void EachFrame() override { Refresh(); }

private:
    void Refresh();

    Ref<UiRect> panel_;
    Rect lastSafeArea_;
};

}  // namespace Qelt
