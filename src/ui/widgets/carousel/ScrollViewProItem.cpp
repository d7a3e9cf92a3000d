/*
 * Connects objects to a `ScrollViewPro` and tints graphics for it. The list calls `init` on each
 * new instance and later `set_color` from its fading layouts, while the registration for drags
 * waits for the first frame.
 */
#include "ui/widgets/carousel/ScrollViewProItem.h"

#include "ui/widgets/carousel/ScrollViewPro.h"

REGISTER_TYPE(ScrollViewProItem);
REGISTER_TYPE(ScrollViewProDragItem);

void ScrollViewProItem::Describe(Fields& fields) {
    fields.Field("colorControlList", &ScrollViewProItem::colorControlList);
    fields.Field("autoFindEnchanceScollView", &ScrollViewProItem::autoFindEnchanceScollView);
}

void ScrollViewProItem::init() {
    // Starts anew, so that a second call does not add the same graphics again.
    graphics_.clear();
    for (const Ref<SceneObject>& object : colorControlList) {
        if (object) graphics_.push_back(object->GetComponent<Graphic>());
    }
}

void ScrollViewProItem::set_color(Color color) {
    for (const Ref<Graphic>& graphic : graphics_) {
        if (graphic) graphic->SetColor(color);
    }
}

void ScrollViewProItem::FirstFrame() {
    const Ref<ScrollViewPro> list = autoFindEnchanceScollView ? Owner().GetComponentAbove<ScrollViewPro>() : nullptr;
    if (list) list->ScrollByDragsOf(Owner());
}

void ScrollViewProDragItem::Describe(Fields& fields) { fields.Field("esv", &ScrollViewProDragItem::esv); }

void ScrollViewProDragItem::FirstFrame() {
    if (esv) esv->ScrollByDragsOf(Owner());
}
