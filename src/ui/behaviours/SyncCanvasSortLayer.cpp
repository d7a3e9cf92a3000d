/*
 * Sets sorting orders once, in the first frame, either on a canvas of the object itself or on the
 * renderers below it. Later changes of the panel's order are not followed.
 */
#include "ui/behaviours/SyncCanvasSortLayer.h"

#include "engine/graphics/Renderer.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/canvas/Canvas.h"

REGISTER_TYPE(SyncCanvasSortLayer);

void SyncCanvasSortLayer::Describe(Fields& fields) {
    fields.Field("order", &SyncCanvasSortLayer::order);
    fields.Field("mOfferOrder", &SyncCanvasSortLayer::mOfferOrder);
    fields.Field("isUI", &SyncCanvasSortLayer::isUI);
}

void SyncCanvasSortLayer::FirstFrame() {
    if (isUI) {
        const Ref<Canvas> canvas = Owner().GetOrAddComponent<Canvas>();
        canvas->SetOverrideSorting(true);
        canvas->sortingOrder = order + mOfferOrder;
    } else if (const Ref<Canvas> canvas = Owner().GetComponentAbove<Canvas>()) {
        // Replaces the configured `order`. With a canvas at 20 and an offset of 1, the renderers
        // get 21.
        order = canvas->sortingOrder;
        for (const auto& renderer : Owner().GetComponentsBelow<Renderer>(Among::Active))
            renderer->sortingOrder = order + mOfferOrder;
    }
}
