/*
 * Keeps the enabled canvases in one shared list, fits the outermost `Screen` canvases to their
 * cameras, and gives the renderer a draw order and a mesh list for each canvas that is drawn
 * separately. An inner canvas reads the camera, the scale and the revision from the outermost
 * canvas, but has its own `sortingOrder` and picture. `FitAll` has to run before `OrderFor` in a
 * frame, because it puts the shared list into tree order.
 */
#include "engine/ui/canvas/Canvas.h"

#include "base/Immortal.h"
#include "engine/graphics/Camera.h"
#include "engine/platform/Screen.h"
#include "engine/ui/canvas/CanvasScaler.h"
#include "engine/ui/graphics/Graphic.h"

REGISTER_TYPE(Canvas);

namespace {

Immortal<std::vector<Ref<Canvas>>> gCanvases;

}  // namespace

void Canvas::Describe(Fields& fields) {
    Drawable::Describe(fields);
    fields.Field("space", &Canvas::space);
    fields.Field("sortingOrder", &Canvas::sortingOrder);
    fields.Field("overrideSorting", &Canvas::overrideSorting_);
    fields.Field("cameraDistance", &Canvas::cameraDistance);
    fields.Field("camera", &Canvas::camera_);
}

// Walks up to the root and overwrites the result at each canvas, so the last one found wins.
// Disabled canvases count too.
Ref<Canvas> Canvas::Around(SceneObject& object) {
    Ref<Canvas> outermost;
    for (Ref<SceneObject> step(&object); step; step = step->Parent()) {
        if (const Ref<Canvas> canvas = step->GetComponent<Canvas>()) outermost = canvas;
    }
    return outermost;
}

void Canvas::MarkChanged(SceneObject& object) {
    // Only the outermost revision is raised. It is part of the cache key of every picture in this
    // tree, so inner canvases that are drawn separately are rebuilt too.
    if (const Ref<Canvas> canvas = Around(object)) ++canvas->revision_;
}

bool Canvas::DrawsChild(SceneObject& child) {
    if (!child.IsActiveItself()) return false;
    const Ref<Canvas> inner = child.GetComponent<Canvas>();
    return !inner || (inner->Enabled() && !inner->overrideSorting_);
}

const std::vector<Ref<Canvas>>& Canvas::AllEnabled() {
    std::vector<Ref<Canvas>>& canvases = *gCanvases;
    const auto inTreeOrder = [](const Ref<Canvas>& a, const Ref<Canvas>& b) {
        return a->Owner().ComesBefore(b->Owner());
    };
    if (!std::ranges::is_sorted(canvases, inTreeOrder)) std::ranges::sort(canvases, inTreeOrder);
    return canvases;
}

void Canvas::FitAll() {
    const std::vector<Ref<Canvas>>& canvases = AllEnabled();
    // The loop uses an index because `Fit` can run code of other components. If that code enables
    // or disables a canvas, the list changes, and iterators would become invalid.
    for (size_t index = 0; index < canvases.size(); ++index) canvases[index]->Fit();
}

Ref<Camera> Canvas::GetCamera() {
    const Ref<Camera>& named = Outermost().camera_;
    return named ? named : Camera::ForUi();
}

void Canvas::SetCamera(Ref<Camera> camera) {
    camera_ = camera;
    Fit();
}

void Canvas::SetOverrideSorting(bool overrides) {
    overrideSorting_ = overrides;
    // The canvas moves into or out of the picture of the canvas around it, so the cached pictures
    // must be rebuilt.
    MarkChanged(Owner());
}

bool Canvas::IsOutermost() { return &Outermost() == this; }

bool Canvas::IsDrawnSeparately() {
    for (Ref<SceneObject> above = Owner().Parent(); above; above = above->Parent()) {
        const Ref<Canvas> outer = above->GetComponent<Canvas>();
        // Each canvas above must be enabled, and this one must override the sorting. With no
        // canvas above, the loop finds nothing to object to, and the result is true.
        if (outer && !(outer->Enabled() && overrideSorting_)) return false;
    }
    return true;
}

float Canvas::ScaleFactor() { return Outermost().scaleFactor_; }

// For a screen of 2160 x 3840 pixels and a scaler with the reference size 1080 x 1920, the factor
// is 2 and the rect becomes 1080 x 1920 units.
void Canvas::Fit() {
    if (space != CanvasSpace::Screen || !IsOutermost()) return;
    const Ref<Camera> camera = GetCamera();
    const Vector2 pixels = camera ? camera->PixelSize() : Screen::Size();
    if (pixels.x <= 0 || pixels.y <= 0) return;

    const Ref<UiRect> rect = Owner().GetComponent<UiRect>();
    const auto fitRect = [&] {
        const CanvasScaler* scaler = FindEnabled<CanvasScaler>(Owner());
        SetScaleFactor(scaler ? scaler->ScaleFactorFor(pixels) : 1);
        rect->SetSizeDifference(pixels / scaleFactor_);
    };
    rect->SetAnchors({});
    // `PlaceBeforeCamera` moves the pivot to the middle of the view, so the pivot has to be the
    // centre of the rect.
    rect->SetPivot({0.5f, 0.5f});
    fitRect();
    // Fit again, because a component's `WhenResized` may have changed the scaler.
    fitRect();
    PlaceBeforeCamera(camera, rect->Size().y);
}

void Canvas::AddRequiredComponents(SceneObject& owner) { owner.GetOrAddComponent<UiRect>(); }

std::optional<DrawOrder> Canvas::OrderFor(const Camera& camera) {
    if (!IsDrawnSeparately()) return std::nullopt;
    const bool shown =
        Outermost().space == CanvasSpace::World ? camera.Sees(Owner().Layer()) : GetCamera().Get() == &camera;
    if (!shown) return std::nullopt;
    // Canvases are ranked by their order in `gCanvases`, which `FitAll` has sorted. The ranks are negative, so that
    // they are lower than the ranks of renderers.
    const std::vector<Ref<Canvas>>& canvases = *gCanvases;
    // With three canvases the ranks are -3, -2 and -1, so a canvas later in the tree has the
    // higher rank.
    return DrawOrder{.sortingOrder = sortingOrder,
                     .distance = camera.DistanceTo(Owner().Position()),
                     .rank = static_cast<int>(std::ranges::find(canvases, Ref(this)) - canvases.end())};
}

void Canvas::Draw(const Camera&, DrawList& list) { list.Append(picture_.Of(Owner(), Outermost())); }

void Canvas::WhenEnabled() {
    Drawable::WhenEnabled();
    gCanvases->emplace_back(this);
    Fit();
}

void Canvas::WhenDisabled() {
    Drawable::WhenDisabled();
    std::erase(*gCanvases, Ref<Canvas>(this));
}

Canvas& Canvas::Outermost() {
    const Ref<Canvas> outermost = Around(Owner());
    return outermost ? *outermost : *this;
}

void Canvas::SetScaleFactor(float factor) {
    if (factor == scaleFactor_) return;
    scaleFactor_ = factor;
    // Pictures contain positions rounded to pixels, which depend on the scale. The factor is
    // stored before the graphics are notified, so that they read the new value.
    ++revision_;
    Graphic::NotifyCanvasScale(Owner());
}

void Canvas::PlaceBeforeCamera(const Ref<Camera>& camera, float height) {
    const auto viewAt = [&](float up) {
        return camera ? camera->ViewportToWorld({0.5f, up, cameraDistance})
                      : Vector3::FromXY(Scale(Screen::Size(), {0.5f, up}));
    };
    SceneObject& object = Owner();
    const Ref<SceneObject> parent = object.Parent();
    const float inherited = parent ? parent->WorldScale().y : 1;
    // A parent scaled to 0 cannot be compensated, and the division below would not give a finite
    // scale.
    if (inherited == 0) return;

    // The height of the view in world units, divided by the height in canvas units and the
    // parent's scale. Without a camera, a screen 1920 pixels high and a rect 960 units high give
    // 2, or 1 below a parent with scale 2.
    const Vector3 scale = Vector3::One() * (Distance(viewAt(0), viewAt(1)) / height / inherited);
    const Quaternion rotation = camera ? camera->Owner().Rotation() : Quaternion::Identity();
    object.SetLocalScale(scale);
    if (object.Rotation() != rotation) object.SetRotation(rotation);
    object.SetPosition(viewAt(0.5f));
}
