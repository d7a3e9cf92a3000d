#pragma once

#include "engine/ui/UiComponent.h"
#include "engine/ui/pointer/PointerHandlers.h"

/// Clips everything below its object to the object's rect, both for drawing and for pointer hits. The rect must not be
/// rotated.
class RectMask : public UiComponent, public HitFilter {
public:
    bool AcceptsHit(Vector2 screenPoint, const Ref<Camera>& camera) override;

protected:
    void WhenResized() override;
};
