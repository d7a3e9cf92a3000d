#pragma once

#include "engine/ui/layout/LayoutElement.h"

class SceneObject;

/// Runs the arrangers of a tree of rects: all widths from the top down, then all heights.
class Layout {
public:
    /// What the enabled layout elements of `object` ask for together. No value is negative, and the preferred size is
    /// at least the minimum.
    static LayoutWish Measure(SceneObject& object, int axis);

    /// The layout that `object` takes part in, if there is one, is rebuilt before the next drawing.
    static void MarkDirty(SceneObject& object);
    /// Like `MarkDirty`, but only if the parent of `object` arranges its children.
    static void MarkParentDirty(SceneObject& object);
    static void RebuildDirty();

    /// Arranges `object` and everything active below it at once. Asked for from inside a rebuild that covers
    /// `object`, it does nothing, so layout always ends.
    static void RebuildNow(SceneObject& object);
};
