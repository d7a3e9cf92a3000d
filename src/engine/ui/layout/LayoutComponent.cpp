/*
 * Reports the component's own object to `Layout` as changed.
 */
#include "engine/ui/layout/LayoutComponent.h"

#include "engine/ui/layout/Layout.h"

void LayoutComponent::MarkDirty() { Layout::MarkDirty(Owner()); }
