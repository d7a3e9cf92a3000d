/*
 * Runs the steps in order: layout depends on canvas sizes, meshes on final rects.
 */
#include "engine/ui/UiFrame.h"

#include "engine/ui/canvas/Canvas.h"
#include "engine/ui/graphics/Graphic.h"
#include "engine/ui/layout/Layout.h"

void UiFrame::Prepare() {
    Canvas::FitAll();
    Layout::RebuildDirty();
    Graphic::RebuildDirtyMeshes();
}
