#pragma once

#include "engine/ui/UiComponent.h"
#include "engine/ui/layout/LayoutElement.h"

/// A component that takes part in layout: the layout is rebuilt when it comes, goes or is resized. Code that changes
/// one of its public fields later calls MarkDirty.
class LayoutComponent : public UiComponent {
public:
    void MarkDirty();

protected:
    void WhenEnabled() override { MarkDirty(); }
    void WhenDisabled() override { MarkDirty(); }
    void WhenResized() override { MarkDirty(); }
    void WhenParentChanged() override { MarkDirty(); }
};
