#pragma once

#include "engine/ui/UiComponent.h"
#include "engine/ui/pointer/PointerHandlers.h"

/// What lies below its object is drawn and hit only inside its rect, which should stand upright.
class RectMask : public UiComponent, public HitFilter {
public:
    bool AcceptsHit(Vector2 screenPoint, const Ref<Camera>& camera) override;

protected:
    void WhenResized() override;
};
