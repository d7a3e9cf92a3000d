/*
 * Converts points between world, viewport and screen space, and keeps the list of enabled cameras.
 * Screen points pass through viewport space, and both directions use `HalfViewAt` and `ViewShift`,
 * so perspective and orthographic cameras share the same formulas. `CurrentView` supplies the
 * cached position, rotation and slope, and renews them when the object's placement or the field of
 * view has changed.
 */
#include "engine/graphics/Camera.h"

#include <algorithm>

#include "base/Immortal.h"
#include "engine/graphics/Graphics.h"
#include "engine/maths/MathsFields.h"
#include "engine/platform/Screen.h"
#include "engine/scene/SceneObject.h"

REGISTER_TYPE(Camera);

namespace {

struct RunningCameras {
    // In the order of enabling, which `WithTag` relies on.
    std::vector<Ref<Camera>> all;
    // Backs the span that `InDrawingOrder` returns, and is overwritten by its next call.
    std::vector<Ref<Camera>> sorted;
};
Immortal<RunningCameras> gRunningCameras;

std::vector<Ref<Camera>>& Running() { return gRunningCameras->all; }

// A divisor of 0 occurs for a point level with a perspective camera or for an empty target. The
// result 0 keeps infinity and NaN out of the coordinates.
float Quotient(float dividend, float divisor) { return divisor == 0 ? 0 : dividend / divisor; }

}  // namespace

Ref<Camera> Camera::CreateDisabled(std::string name) {
    const Ref<Camera> camera = SceneObject::Create(std::move(name))->AddComponent<Camera>();
    camera->SetEnabled(false);
    return camera;
}

Ref<Camera> Camera::WithTag(std::string_view tag) {
    // If several enabled cameras have the tag, the one enabled first is found.
    const auto found =
        std::ranges::find_if(Running(), [&](const auto& camera) { return camera->Owner().Tag() == tag; });
    return found == Running().end() ? nullptr : *found;
}

Ref<Camera> Camera::Main() { return WithTag(kMainTag); }

Ref<Camera> Camera::ForUi() { return WithTag(kUiTag); }

std::span<const Ref<Camera>> Camera::InDrawingOrder() {
    auto& sorted = gRunningCameras->sorted;
    sorted = Running();
    std::ranges::sort(sorted, {}, [](const Ref<Camera>& camera) {
        // False sorts before true, so cameras with a texture come first. The instance id settles
        // equal depths, so that the order stays the same from frame to frame.
        return std::tuple(!camera->targetTexture, camera->depth, camera.InstanceId());
    });
    return sorted;
}

void Camera::Describe(Fields& fields) {
    fields.Field("orthographic", &Camera::orthographic);
    fields.Field("orthographicSize", &Camera::orthographicSize);
    fields.Field("anchoredAtCorner", &Camera::anchoredAtCorner);
    fields.Field("fieldOfView", &Camera::fieldOfView);
    fields.Field("nearClip", &Camera::nearClip);
    fields.Field("farClip", &Camera::farClip);
    fields.Field("depth", &Camera::depth);
    fields.Field("layerMask", &Camera::layerMask);
    fields.Field("clear", &Camera::clear);
    fields.Field("background", &Camera::background);
    fields.Field("targetTexture", &Camera::targetTexture);
    fields.Field("makesDepthTexture", &Camera::makesDepthTexture);
    fields.Field("multisampled", &Camera::multisampled);
}

// Leaves `replacement`, `makesDepthTexture` and `multisampled` of this camera as they are.
void Camera::CopyFrom(const Camera& other) {
    Owner().SetPosition(other.Owner().Position());
    Owner().SetRotation(other.Owner().Rotation());
    orthographic = other.orthographic;
    orthographicSize = other.orthographicSize;
    anchoredAtCorner = other.anchoredAtCorner;
    fieldOfView = other.fieldOfView;
    fixedAspect = other.fixedAspect;
    nearClip = other.nearClip;
    farClip = other.farClip;
    depth = other.depth;
    layerMask = other.layerMask;
    clear = other.clear;
    background = other.background;
    targetTexture = other.targetTexture;
}

Vector2 Camera::PixelSize() const {
    if (!targetTexture) return Screen::Size();
    return {static_cast<float>(targetTexture->Width()), static_cast<float>(targetTexture->Height())};
}

float Camera::Aspect() const {
    if (fixedAspect) return *fixedAspect;
    const Vector2 size = PixelSize();
    // An empty target counts as square, which avoids a division by zero.
    return size.x > 0 && size.y > 0 ? size.x / size.y : 1;
}

Vector3 Camera::WorldToViewport(Vector3 point) const {
    const Vector3 seen = WorldToView(point);
    const Vector2 beside = seen.XY() - ViewShift();
    const Vector2 half = HalfViewAt(seen.z);
    // Maps -half..half to 0..1. With an orthographic size of 5 and an aspect of 2, `half.x` is 10,
    // so a point 5 units right of the centre gets x = (5 / 10 + 1) / 2 = 0.75.
    return {(Quotient(beside.x, half.x) + 1) / 2, (Quotient(beside.y, half.y) + 1) / 2, seen.z};
}

Vector3 Camera::WorldToScreen(Vector3 point) const {
    return Scale(WorldToViewport(point), Vector3::FromXY(PixelSize(), 1));
}

Vector3 Camera::ViewportToWorld(Vector3 point) const {
    // The reverse of `WorldToViewport`: with the same view, x = 0.75 gives 0.75 * 2 - 1 = 0.5,
    // times 10 is 5 units right of the centre. `point.z` has to be the distance from the camera,
    // because a perspective view widens with it.
    const Vector2 beside = Scale(point.XY() * 2 - Vector2{1, 1}, HalfViewAt(point.z)) + ViewShift();
    return Owner().Position() + Owner().Rotation() * Vector3::FromXY(beside, point.z);
}

Vector3 Camera::ScreenToWorld(Vector3 point) const {
    return ViewportToWorld(Vector3::FromXY(ScreenToViewport(point.XY()), point.z));
}

Vector2 Camera::ScreenToViewport(Vector2 point) const {
    const Vector2 size = PixelSize();
    return {Quotient(point.x, size.x), Quotient(point.y, size.y)};
}

Ray Camera::ViewportRay(Vector2 point) const {
    // The sideways movement per unit of forward movement. Orthographic rays are all parallel to
    // the forward axis, so theirs is zero.
    const Vector2 slope = orthographic ? Vector2() : Scale(point * 2 - Vector2{1, 1}, HalfViewAt(1));
    return {ViewportToWorld(Vector3::FromXY(point, nearClip)),
            Owner().Rotation() * Vector3::FromXY(slope, 1).Normalized()};
}

Ray Camera::ScreenRay(Vector2 point) const { return ViewportRay(ScreenToViewport(point)); }

float Camera::DistanceTo(Vector3 point) const {
    const ViewCache& view = CurrentView();
    return Dot(view.forward, point - view.position);
}

bool Camera::MaySee(const Bounds& box) const {
    const Vector3 seen = WorldToView(box.center);
    const float radius = box.Extents().Length();
    const Vector2 beside = seen.XY() - ViewShift();
    // Tests a sphere around the box. The view is measured at the sphere's far end, where a
    // perspective view is widest, so the test errs towards visible. With a slope of 1, a centre at
    // distance 10 and radius 2, the half height is 12, and a centre 13 units up still passes
    // because 13 - 2 = 11.
    const Vector2 half = HalfViewAt(seen.z + radius);
    return seen.z + radius >= nearClip && seen.z - radius <= farClip && std::abs(beside.x) - radius <= half.x &&
           std::abs(beside.y) - radius <= half.y;
}

Matrix4 Camera::ViewMatrix() const {
    // Composed with a scale of one, so that scaling the camera's object does not scale the
    // picture.
    return Matrix4::Compose(Owner().Position(), Owner().Rotation(), Vector3::One()).Inverse();
}

Matrix4 Camera::ProjectionMatrix() const {
    if (!orthographic) return Matrix4::Perspective(fieldOfView, Aspect(), nearClip, farClip);
    // An orthographic view has the same size at every distance, so 0 serves here. With a size of 5
    // the vertical range is -5 to 5, or 0 to 10 if the camera is anchored at the corner.
    const Vector2 low = ViewShift() - HalfViewAt(0);
    const Vector2 high = ViewShift() + HalfViewAt(0);
    return Matrix4::Orthographic(low.x, high.x, low.y, high.y, nearClip, farClip);
}

void Camera::Render() const { Graphics::Render(*this); }

void Camera::RenderWith(Ref<Shader> shader, std::string_view tag) {
    // `accepts` becomes null for this picture, so a filter in the usual replacement does not
    // apply. The usual one is put back after rendering.
    Replacement usual = std::exchange(replacement, {shader, std::string(tag)});
    Render();
    replacement = std::move(usual);
}

void Camera::WhenEnabled() { Running().emplace_back(this); }

void Camera::WhenDisabled() { std::erase(Running(), Ref<Camera>(this)); }

const Camera::ViewCache& Camera::CurrentView() const {
    const uint32_t version = Owner().PlacementVersion();
    // `fieldOfView` is a public field that can be set without notice, so it is compared on each
    // call.
    if (version != viewCache_.placementVersion || fieldOfView != viewCache_.fieldOfView) {
        // For 60 degrees this is tan(30°), about 0.577, so at distance 10 the view reaches 5.77
        // units up and down.
        const float slope = std::tan(fieldOfView / 2 * Maths::kDegreesToRadians);
        viewCache_ = {Owner().Position(), Owner().Forward(), Owner().Rotation().Inverse(), version, fieldOfView, slope};
    }
    return viewCache_;
}

Vector3 Camera::WorldToView(Vector3 point) const {
    const ViewCache& view = CurrentView();
    return view.toView * (point - view.position);
}

Vector2 Camera::HalfViewAt(float distance) const {
    const float height = orthographic ? orthographicSize : distance * CurrentView().slope;
    return {height * Aspect(), height};
}

Vector2 Camera::ViewShift() const { return orthographic && anchoredAtCorner ? HalfViewAt(0) : Vector2(); }
