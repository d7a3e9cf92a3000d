#pragma once

#include "engine/ui/UiComponent.h"
#include "engine/ui/layout/LayoutElement.h"

/// The base class of components that affect the layout. The layout is rebuilt when the component is enabled or
/// disabled, and when its rect is resized. After changing a public field, call `MarkDirty`.
class LayoutComponent : public UiComponent {
public:
    void MarkDirty();

protected:
    void WhenEnabled() override { MarkDirty(); }
    void WhenDisabled() override { MarkDirty(); }
    void WhenResized() override { MarkDirty(); }
    void WhenParentChanged() override { MarkDirty(); }
};
