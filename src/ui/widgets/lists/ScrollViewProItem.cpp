/*
 * Connects objects to a scrolling list: on their first frame both components hand their object to
 * the list as a source of drags, and `init` gathers the graphics that `set_color` tints.
 */
#include "ui/widgets/lists/ScrollViewProItem.h"

#include "engine/ui/graphics/Graphic.h"
#include "ui/widgets/lists/ScrollViewPro.h"

REGISTER_TYPE(ScrollViewProItem);
REGISTER_TYPE(ScrollViewProDragItem);

void ScrollViewProItem::Describe(Fields& fields) {
    fields.Field("colorControlList", &ScrollViewProItem::colorControlList);
    fields.Field("autoFindEnchanceScollView", &ScrollViewProItem::autoFindEnchanceScollView);
}

void ScrollViewProItem::init() {
    // Lets `init` run again without listing a graphic twice.
    graphics_.clear();
    for (const Ref<SceneObject>& object : colorControlList) {
        // An object may carry several graphics, and all of them are taken; empty entries are
        // skipped.
        if (object) std::ranges::copy(object->GetComponents<Graphic>(), std::back_inserter(graphics_));
    }
}

void ScrollViewProItem::set_color(Color color) {
    for (const Ref<Graphic>& graphic : graphics_) {
        if (graphic) graphic->SetColor(color);
    }
}

void ScrollViewProItem::FirstFrame() {
    if (!autoFindEnchanceScollView) return;
    // Without a list above it, the object is left alone.
    if (const auto list = Owner().GetComponentAbove<ScrollViewPro>()) list->ListenToDragsOn(Owner());
}

void ScrollViewProDragItem::Describe(Fields& fields) { fields.Field("esv", &ScrollViewProDragItem::esv); }

void ScrollViewProDragItem::FirstFrame() {
    if (esv) esv->ListenToDragsOn(Owner());
}
