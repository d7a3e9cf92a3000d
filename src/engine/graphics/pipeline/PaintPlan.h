#pragma once

#include "engine/graphics/pipeline/Batch.h"

/// Where a batch must be painted so that all its targets show what they would if the whole of it were painted.
///
/// Think of a batch as pieces: quads, or two triangles each. What a pixel shows depends on the pieces that cover it and
/// on their order, and on nothing else. Two things follow, which is all that is used here:
///
/// - An opaque picture hides all that was painted before it. What it covers wholly is painted from it on.
/// - Pair the pieces of this batch with equal ones of the batch before, without ever changing the order. Outside the
///   boxes of those that are left over, in either batch, each pixel is covered by the same pieces in the same order.
///
/// Where a pixel depends on more than that, everything is painted: see `IsPlain` in the source. It is the caller who
/// knows whether textures, materials or the time have changed.
class PaintPlan {
public:
    /// A rectangle of a view's target, in pixels from the bottom left.
    struct Part {
        Rect area;
        /// Where painting begins among the batch's indices: those before it are hidden.
        uint32_t firstIndex = 0;
    };

    /// Even what is hidden.
    static PaintPlan Everything(const Batch& batch, Vector2 screenSize);
    static PaintPlan AllThatShows(const Batch& batch, Vector2 screenSize);
    /// What must be painted of `batch` while the targets still show `painted`.
    static PaintPlan Changes(const Batch& painted, const Batch& batch, Vector2 screenSize);

    /// They do not overlap.
    std::span<const Part> PartsOf(size_t view) const { return partsOfViews_.at(view); }
    bool IsEmpty() const;

private:
    std::vector<std::vector<Part>> partsOfViews_;
};
