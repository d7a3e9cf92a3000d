/*
 * Finds the graphics under a screen point by walking the object trees in drawing order. The
 * canvases are sorted from back to front, each tree adds a parent before its children, and the
 * finished list is reversed. An object that refuses the pointer hides its whole subtree from the
 * search.
 */
#include "engine/ui/pointer/UiHits.h"

#include "engine/ui/canvas/Canvas.h"
#include "engine/ui/canvas/CanvasGroup.h"
#include "engine/ui/graphics/Graphic.h"
#include "engine/ui/pointer/PointerHandlers.h"

namespace {

struct ShownCanvas {
    Ref<Canvas> canvas;
    Ref<Camera> camera;

    // The camera's depth decides first, then the sorting order, then the distance. The distance is
    // negated so that nearer canvases sort later: -5 comes after -9.
    auto Rank() const {
        const Vector3 place = canvas->Owner().Position();
        return std::tuple(camera ? camera->depth : 0, canvas->sortingOrder, camera ? -camera->DistanceTo(place) : 0);
    }
};

std::vector<ShownCanvas> CanvasesBackToFront() {
    std::vector<ShownCanvas> shown;
    for (const Ref<Canvas>& canvas : Canvas::AllEnabled()) {
        // The walk starts at the canvas and does not visit groups above it, so their effect is
        // checked here.
        if (!canvas->IsDrawnSeparately() || !CanvasGroup::EffectAt(canvas->Owner()).takesHits) continue;
        const Ref<Camera> camera = canvas->GetCamera();
        if (!camera || (camera->IsRunning() && !camera->targetTexture)) shown.push_back({canvas, camera});
    }
    // Canvases of equal rank keep their order from `AllEnabled`.
    std::ranges::stable_sort(shown, {}, &ShownCanvas::Rank);
    return shown;
}

bool LetsPointerIn(SceneObject& object, Vector2 point, const Ref<Camera>& camera) {
    const CanvasGroup* group = FindEnabled<CanvasGroup>(object);
    bool accepted = !group || group->takesHits;
    // After the first refusal, the remaining filters are not asked.
    ForEachEnabled<HitFilter>(object,
                              [&](HitFilter& filter) { accepted = accepted && filter.AcceptsHit(point, camera); });
    return accepted;
}

void CollectBackToFront(SceneObject& object, Vector2 point, const Ref<Camera>& camera, std::vector<UiHit>& hits) {
    if (!LetsPointerIn(object, point, camera)) return;
    Graphic* graphic = FindEnabled<Graphic>(object);
    if (graphic && graphic->hitTarget && !graphic->IsCulled() && graphic->GetRect().Contains(point, camera)) {
        // Adding the object before its children puts the children in front of it after the
        // reversal.
        hits.push_back({object, camera});
    }
    for (int index = 0; index < object.ChildCount(); ++index) {
        if (Canvas::DrawsChild(object.Child(index))) CollectBackToFront(object.Child(index), point, camera, hits);
    }
}

}  // namespace

std::vector<UiHit> UiHits::At(Vector2 screenPoint) {
    std::vector<UiHit> hits;
    for (const auto& [canvas, camera] : CanvasesBackToFront())
        CollectBackToFront(canvas->Owner(), screenPoint, camera, hits);
    std::ranges::reverse(hits);
    return hits;
}

UiHit UiHits::FrontMost(Vector2 screenPoint) {
    const std::vector<UiHit> hits = At(screenPoint);
    return hits.empty() ? UiHit{} : hits.front();
}

std::optional<Vector2> UiHits::ScreenPointOf(SceneObject& object) {
    const Ref<UiRect> rect = object.GetComponent<UiRect>();
    const Ref<Canvas> canvas = Canvas::Around(object);
    if (!rect || !canvas) return std::nullopt;
    const Vector3 middle = object.PointToWorld(Vector3::FromXY(rect->LocalRect().Center()));
    const Ref<Camera> camera = canvas->GetCamera();
    // Without a camera, the world point already is the screen point.
    return (camera ? camera->WorldToScreen(middle) : middle).XY();
}
