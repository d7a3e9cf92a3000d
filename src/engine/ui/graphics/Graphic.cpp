/*
 * Caches the mesh of each graphic and rebuilds it in batches. Changes that affect the vertices put
 * the graphic into a shared queue once, and `RebuildDirtyMeshes` empties the queue in passes,
 * calling `Remesh` for each entry. Changes of the draw colour, culling or material only mark the
 * canvas as changed.
 */
#include "engine/ui/graphics/Graphic.h"

#include "base/Guard.h"
#include "base/Immortal.h"
#include "base/SetIfNew.h"
#include "engine/ui/canvas/Canvas.h"
#include "engine/ui/graphics/MeshModifier.h"
#include "engine/ui/layout/Layout.h"

namespace {

/// Limits the passes of one `RebuildDirtyMeshes`, because graphics may mark each other dirty without end.
constexpr int kMaxMeshPasses = 8;

// `dirty` collects graphics for the next pass, `building` holds those of the current pass, and
// `notReady` holds those that wait for the next call of `RebuildDirtyMeshes`.
struct MeshQueue {
    std::vector<Ref<Graphic>> dirty;
    std::vector<Ref<Graphic>> building;
    std::vector<Ref<Graphic>> notReady;
    bool running = false;
};
Immortal<MeshQueue> gMeshQueue;

}  // namespace

void Graphic::Describe(Fields& fields) {
    UiComponent::Describe(fields);
    fields.Field("color", &Graphic::color_);
    fields.Field("material", &Graphic::material_);
    fields.Field("hitTarget", &Graphic::hitTarget);
}

void Graphic::RebuildDirtyMeshes() {
    MeshQueue& queue = *gMeshQueue;
    // A call made during a rebuild returns at once, because the outer call also handles what was
    // marked meanwhile, up to the limit of passes.
    if (std::exchange(queue.running, true)) return;
    // Done once per call and not per pass, so a graphic that is not ready does not use up the
    // passes.
    queue.dirty.insert(queue.dirty.end(), queue.notReady.begin(), queue.notReady.end());
    queue.notReady.clear();
    for (int pass = 0; pass < kMaxMeshPasses && !queue.dirty.empty(); ++pass) {
        // After the swap, graphics marked during this pass go into the other vector, so the loop's
        // vector does not change. What is left after the last pass stays in `dirty` for the next
        // call.
        queue.building.swap(queue.dirty);
        for (const Ref<Graphic>& graphic : queue.building) {
            if (graphic) Guard([&] { graphic->Remesh(); });
        }
        queue.building.clear();
    }
    queue.running = false;
}

void Graphic::NotifyCanvasScale(SceneObject& object) {
    for (const Ref<Graphic>& graphic : object.GetComponentsBelow<Graphic>(Among::Active)) graphic->WhenCanvasScaled();
}

void Graphic::SetColor(Color color) {
    if (SetIfNew(color_, color)) MarkMeshDirty();
}

void Graphic::SetDrawColor(Color color) {
    if (SetIfNew(drawColor_, color)) Canvas::MarkChanged(Owner());
}

void Graphic::SetCulled(bool culled) {
    if (SetIfNew(culled_, culled)) Canvas::MarkChanged(Owner());
}

void Graphic::SetMaterial(Ref<Material> material) {
    if (SetIfNew(material_, material)) MarkMaterialDirty();
}

void Graphic::SetOverrides(Ref<Material> values) {
    if (SetIfNew(overrides_, values)) MarkMaterialDirty();
}

float Graphic::PixelsPerUnit() {
    const Ref<Canvas> canvas = Canvas::Around(Owner());
    return canvas ? canvas->ScaleFactor() : 1;
}

void Graphic::MarkMeshDirty() {
    // The flag keeps a graphic from being queued twice.
    if (!std::exchange(meshDirty_, true)) gMeshQueue->dirty.emplace_back(this);
}

void Graphic::MarkMaterialDirty() { Canvas::MarkChanged(Owner()); }

void Graphic::MarkLayoutDirty() { Layout::MarkDirty(Owner()); }

bool Graphic::IsMeshInvisible() const {
    // Also true for an empty mesh. The draw colour is not considered.
    return std::ranges::all_of(mesh_.Vertices(), [](const Vertex& vertex) { return vertex.color.a == 0; });
}

void Graphic::BuildMesh(UiMesh& mesh) { mesh.AddRect(GetRect().LocalRect(), color_.ToColor32(), {0, 0, 1, 1}); }

void Graphic::WhenEnabled() {
    MarkMeshDirty();
    MarkLayoutDirty();
}

void Graphic::WhenDisabled() { MarkLayoutDirty(); }

void Graphic::WhenResized() {
    MarkMeshDirty();
    MarkLayoutDirty();
}

// The new parent may belong to a canvas with another scale.
void Graphic::WhenParentChanged() { WhenCanvasScaled(); }

void Graphic::Remesh() {
    // Cleared before building, so that a change made by `BuildMesh` or a modifier queues the
    // graphic again. If the graphic is not running, the request is dropped, and `WhenEnabled`
    // makes a new one.
    meshDirty_ = false;
    if (!IsRunning()) return;
    // The old mesh disappears even if one of the returns below leaves the new one empty, so the
    // canvas must be told here.
    if (!mesh_.IsEmpty()) Canvas::MarkChanged(Owner());
    mesh_.Clear();
    if (!IsReady()) {
        // Stays set while waiting, so that `MarkMeshDirty` does not queue the graphic a second
        // time.
        meshDirty_ = true;
        gMeshQueue->notReady.emplace_back(this);
        return;
    }
    const Vector2 size = GetRect().Size();
    if (size.x < 0 || size.y < 0) return;
    BuildMesh(mesh_);
    ForEachEnabled<MeshModifier>(Owner(), [&](MeshModifier& modifier) { modifier.ModifyMesh(mesh_); });
    Canvas::MarkChanged(Owner());
}
