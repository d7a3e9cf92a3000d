#pragma once

#include <optional>
#include <vector>

#include "engine/graphics/pipeline/DrawList.h"

class Canvas;
class Graphic;
class SceneObject;

/// The cached meshes of one canvas in drawing order. Rebuilt only after a change.
class CanvasPicture {
public:
    /// Updates the list if necessary, and returns it. The list does not include inner canvases that override the
    /// sorting.
    const DrawList& Of(SceneObject& canvasObject, Canvas& outermost);

private:
    struct Inherited {
        float alpha = 1;
        std::optional<Rect> clip;
        uint8_t maskDepth = 0;
    };

    /// An object whose position the cached meshes depend on.
    struct Placed {
        Ref<SceneObject> object;
        uint32_t version;
    };

    /// The cached meshes are valid while these values and the positions in `placed_` stay the same.
    struct CacheKey {
        int outermostId = 0;
        uint64_t markedChanges = 0;
        uint32_t structureVersion = 0;
        float inheritedAlpha = 1;

        bool operator==(const CacheKey&) const = default;
    };

    bool HasAnythingMoved();
    void Paint(SceneObject& object, Inherited around);
    void PaintChildren(SceneObject& object, const Inherited& around);
    void Add(Graphic& graphic, const Inherited& around, MaskStep step);
    void Watch(SceneObject& object);
    Vector3 StepToWholePixel(Vector3 worldPoint) const;

    DrawList list_;
    std::vector<Placed> placed_;
    CacheKey cacheKey_;
    uint64_t placementRevision_ = 0;

    bool hasPixels_ = false;
    Matrix4 pixelsToWorld_;
    Matrix4 worldToPixels_;
};
