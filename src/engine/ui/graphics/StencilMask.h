#pragma once

#include "engine/ui/UiComponent.h"
#include "engine/ui/pointer/PointerHandlers.h"

/// Draws everything below its object only where the texture of the object's graphic has an alpha of at least 0.5.
/// Pointer hits are clipped to the whole rect. Needs more draw calls than a `RectMask`.
class StencilMask : public UiComponent, public HitFilter {
public:
    static void Describe(Fields& fields);

    bool ShowsGraphic() const { return showGraphic_; }

    bool AcceptsHit(Vector2 screenPoint, const Ref<Camera>& camera) override;

private:
    bool showGraphic_ = true;
};
