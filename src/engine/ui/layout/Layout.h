#pragma once

#include "engine/ui/layout/LayoutElement.h"

class SceneObject;

/// Updates the layout of a tree of rects: first all widths, from the top down, then all heights.
class Layout {
public:
    /// Combines the requests of all enabled layout elements of `object`. In the result, no value is negative, and the
    /// preferred size is at least the minimum.
    static SizeRequest Measure(SceneObject& object, int axis);

    /// Rebuilds the layout that contains `object`, if any, before the next drawing. Does nothing while this layout is
    /// being rebuilt.
    static void MarkDirty(SceneObject& object);
    /// Like `MarkDirty`, but does nothing unless the parent of `object` arranges its children.
    static void MarkParentDirty(SceneObject& object);
    static void RebuildDirty();

    /// Updates the layout of `object` and everything below it immediately. Does nothing during a rebuild that includes
    /// `object`, which prevents endless recursion.
    static void RebuildNow(SceneObject& object);
};
