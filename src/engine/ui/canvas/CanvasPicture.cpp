/*
 * Walks the tree below a canvas depth first and adds a mesh for each visible graphic, so later
 * objects are drawn over earlier ones. Alpha, clip area and mask depth are handed down in
 * `Inherited`, of which each object changes only its own copy. The walk also records the objects
 * whose placement matters, and the list is reused until one of them moves or the cache key
 * changes.
 */
#include "engine/ui/canvas/CanvasPicture.h"

#include "base/SetIfNew.h"
#include "engine/ui/canvas/Canvas.h"
#include "engine/ui/canvas/CanvasGroup.h"
#include "engine/ui/graphics/Graphic.h"
#include "engine/ui/graphics/RectMask.h"
#include "engine/ui/graphics/StencilMask.h"

namespace {

Matrix4 PixelsToWorld(Canvas& canvas) {
    const Ref<UiRect> rect = canvas.Owner().GetComponent<UiRect>();
    const Vector3 corner = Vector3::FromXY(rect ? rect->LocalRect().Min() : Vector2{});
    return canvas.Owner().LocalToWorld() * Matrix4::Compose(corner, {}, Vector3::One() / canvas.ScaleFactor());
}

}  // namespace

const DrawList& CanvasPicture::Of(SceneObject& canvasObject, Canvas& outermost) {
    // The alpha is taken from the parent upwards, because `Paint` applies the group on the canvas
    // object itself. Starting at the object would apply that group twice.
    const CacheKey key{outermost.InstanceId(), outermost.Revision(), canvasObject.StructureVersion(),
                       CanvasGroup::EffectAt(canvasObject.Parent()).alpha};
    if (!SetIfNew(cacheKey_, key) && !HasAnythingMoved()) return list_;

    list_.Clear();
    placed_.clear();
    hasPixels_ = outermost.space == CanvasSpace::Screen;
    pixelsToWorld_ = PixelsToWorld(outermost);
    worldToPixels_ = pixelsToWorld_.Inverse();
    Paint(canvasObject, {.alpha = key.inheritedAlpha});
    return list_;
}

bool CanvasPicture::HasAnythingMoved() {
    // While nothing in the scene has moved, this one comparison saves the pass over all watched
    // objects.
    if (!SetIfNew(placementRevision_, SceneRevision::placement)) return false;
    return std::ranges::any_of(placed_, [](const Placed& placed) {
        return !placed.object || placed.object->PlacementVersion() != placed.version;
    });
}

void CanvasPicture::Paint(SceneObject& object, Inherited around) {
    if (const CanvasGroup* group = FindEnabled<CanvasGroup>(object)) around.alpha *= group->Alpha();
    // Skips everything below as well. These objects are not watched, so moving them does not cause
    // a rebuild.
    if (around.alpha <= 0) return;

    Graphic* graphic = FindEnabled<Graphic>(object);
    const StencilMask* stencil = graphic ? FindEnabled<StencilMask>(object) : nullptr;
    if (graphic && (!stencil || stencil->ShowsGraphic())) Add(*graphic, around, MaskStep::None);
    if (object.ChildCount() == 0) return;

    Inherited inside = around;
    if (RectMask* mask = FindEnabled<RectMask>(object)) {
        // The clip area is stored in the draws below, so the mask must be watched even if it has
        // no graphic of its own.
        Watch(object);
        const Rect area = mask->GetRect().WorldExtent();
        inside.clip = around.clip ? around.clip->Intersection(area) : area;
    }
    if (!stencil) return PaintChildren(object, inside);

    ++inside.maskDepth;
    // Both mask steps use the depth outside the mask. For an outermost mask they have depth 0, and
    // its children have depth 1.
    Add(*graphic, around, MaskStep::Open);
    PaintChildren(object, inside);
    Add(*graphic, around, MaskStep::Close);
}

void CanvasPicture::PaintChildren(SceneObject& object, const Inherited& around) {
    for (int index = 0; index < object.ChildCount(); ++index) {
        if (Canvas::DrawsChild(object.Child(index))) Paint(object.Child(index), around);
    }
}

void CanvasPicture::Add(Graphic& graphic, const Inherited& around, MaskStep step) {
    const UiMesh& mesh = graphic.Mesh();
    Color tint = Color::White();
    // Mask steps skip the visibility and clip tests, so that each `Open` is followed by its
    // `Close` even if the graphic is transparent.
    if (step == MaskStep::None) {
        tint = graphic.DrawColor().WithAlpha(graphic.DrawColor().a * around.alpha);
        if (graphic.IsCulled() || tint.a <= 0 || graphic.IsMeshInvisible()) return;
    }

    // This comes before the clip test, so that a graphic outside the clip area causes a rebuild
    // when it moves into it.
    Watch(graphic.Owner());
    Matrix4 toWorld = graphic.Owner().LocalToWorld();
    if (around.clip && step == MaskStep::None && !around.clip->Overlaps(ExtentOf(mesh.Extent(), toWorld))) return;
    if (hasPixels_ && graphic.SnapsToPixels()) {
        toWorld.columns[3] += Vector4::FromXYZ(StepToWholePixel(toWorld.Translation()), 0);
    }

    DrawState state;
    state.material = graphic.GetMaterial();
    state.texture = graphic.MainTexture();
    state.overrides = graphic.Overrides();
    state.clip = around.clip;
    state.maskDepth = around.maskDepth;
    state.maskStep = step;
    list_.Add(state, mesh.Vertices(), mesh.Indices(), toWorld, tint);
}

void CanvasPicture::Watch(SceneObject& object) { placed_.push_back({object, object.PlacementVersion()}); }

Vector3 CanvasPicture::StepToWholePixel(Vector3 worldPoint) const {
    const Vector3 pixel = worldToPixels_.TransformPoint(worldPoint);
    // Returns an offset, not a point. A pixel position of 10.3 gives a step of -0.3 pixels,
    // converted to world units.
    return pixelsToWorld_.TransformVector({std::round(pixel.x) - pixel.x, std::round(pixel.y) - pixel.y, 0});
}
