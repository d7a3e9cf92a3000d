#pragma once

#include <optional>
#include <vector>

#include "engine/graphics/pipeline/DrawList.h"

class Canvas;
class Graphic;
class SceneObject;

/// The finished meshes of one canvas in the order of drawing, kept for as long as nothing in it changes.
class CanvasPicture {
public:
    /// Up to date, without the inner canvases that sort by themselves.
    const DrawList& Of(SceneObject& canvasObject, Canvas& outermost);

private:
    /// What an object inherits from those above it.
    struct Surroundings {
        float alpha = 1;
        std::optional<Rect> clip;
        uint8_t maskDepth = 0;
    };

    /// An object whose place went into the picture.
    struct Placed {
        Ref<SceneObject> object;
        uint32_t version;
    };

    /// Besides the places of its objects, the picture holds for as long as all of this stays the same.
    struct Basis {
        int outermostId = 0;
        uint64_t markedChanges = 0;
        uint32_t structureVersion = 0;
        float inheritedAlpha = 1;

        bool operator==(const Basis&) const = default;
    };

    bool HasAnythingMoved();
    void Paint(SceneObject& object, Surroundings around);
    void PaintChildren(SceneObject& object, const Surroundings& around);
    void Add(Graphic& graphic, const Surroundings& around, MaskStep step);
    void Watch(SceneObject& object);
    Vector3 StepToWholePixel(Vector3 worldPoint) const;

    DrawList list_;
    std::vector<Placed> placed_;
    Basis basis_;
    uint64_t placementRevision_ = 0;

    bool hasPixels_ = false;
    Matrix4 pixelsToWorld_;
    Matrix4 worldToPixels_;
};
