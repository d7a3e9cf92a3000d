#pragma once

#include "engine/ui/UiComponent.h"
#include "engine/ui/pointer/PointerHandlers.h"

/// What lies below its object is drawn only where the object's graphic is not transparent, and hit only inside its
/// rect. It costs two more draw calls than a RectMask.
class StencilMask : public UiComponent, public HitFilter {
public:
    static void Describe(Fields& fields);

    bool ShowsGraphic() const { return showGraphic_; }

    bool AcceptsHit(Vector2 screenPoint, const Ref<Camera>& camera) override;

private:
    bool showGraphic_ = true;
};
