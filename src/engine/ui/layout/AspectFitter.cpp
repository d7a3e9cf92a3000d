/*
 * Scales `shape` by one factor derived from the parent's size, then sets the rect's size as a
 * difference from that parent. Both axes are set in each call, whichever axis is being arranged.
 */
#include "engine/ui/layout/AspectFitter.h"

REGISTER_TYPE(AspectFitter);

void AspectFitter::Describe(Fields& fields) {
    LayoutComponent::Describe(fields);
    fields.Field("fit", &AspectFitter::fit);
    fields.Field("shape", &AspectFitter::shape);
}

void AspectFitter::ArrangeSelf(int) {
    UiRect& rect = GetRect();
    const Ref<UiRect> parent = rect.ParentRect();
    if (!parent || shape.x <= 0 || shape.y <= 0) return;
    const Vector2 room = parent->Size();
    const float byWidth = room.x / shape.x;
    const float byHeight = room.y / shape.y;
    const float least = fit == AspectFit::CoverAtLeastShape ? 1 : 0;
    // A shape of 16 by 9 in a room of 160 by 100 gives the factors 10 and 11.1: `Fit` takes 10,
    // the others 11.1.
    const float scale = fit == AspectFit::Fit ? std::min(byWidth, byHeight) : std::max({byWidth, byHeight, least});
    // With stretched anchors, this rect is resized with its parent, and the resize triggers the layout again.
    rect.SetAnchors(Anchors::Stretch());
    rect.SetAnchoredPosition({});
    rect.SetSizeDifference(shape * scale - room);
}
