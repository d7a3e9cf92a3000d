#pragma once

#include "engine/graphics/pipeline/Batch.h"

/// Finds the parts of the screen and of render textures that must be painted again, and the index in the batch at which
/// painting each part can start.
///
/// A batch is treated as a list of pieces. A piece is two consecutive triangles, usually a quad. Normally, a pixel's
/// colour depends only on the pieces that cover it and on their order. This allows two savings:
///
/// - An opaque picture hides everything painted before it, so painting can start with that picture.
/// - Pieces that are in both the previous and the new batch, in the same order, have not changed. Only pixels within
///   the bounds of the other pieces must be painted again, and pixels that show a changed render texture.
///
/// If a pixel may depend on anything else, everything is painted: see `IsPlain` in the source. The caller must detect
/// changes of textures, materials and the time.
class PaintPlan {
public:
    /// A rectangle of a view's target, in pixels from the bottom left.
    struct Part {
        Rect area;
        /// The position in `DrawList::Indices` at which painting starts. Everything before this position is hidden in
        /// the area.
        uint32_t firstIndex = 0;
    };

    /// Paints all views completely, including pictures that later ones hide.
    static PaintPlan Everything(const Batch& batch, Vector2 screenSize);
    static PaintPlan AllVisible(const Batch& batch, Vector2 screenSize);
    /// Finds the parts of `batch` that differ from `painted`. The targets must still show the picture of `painted`.
    static PaintPlan Changes(const Batch& painted, const Batch& batch, Vector2 screenSize);

    /// The parts do not overlap.
    std::span<const Part> PartsOf(size_t view) const { return partsOfViews_.at(view); }
    bool IsEmpty() const;

private:
    std::vector<std::vector<Part>> partsOfViews_;
};
