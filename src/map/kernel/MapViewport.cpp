// Functions of `Map` for the viewport, the camera and the zoom.

#include "map/geometry/Boxes.h"
#include "map/geometry/Projection.h"
#include "map/geometry/Tolerance.h"
#include "map/kernel/CameraRig.h"
#include "map/kernel/Map.h"
#include "map/layers/MapLayerBase.h"

namespace Qelt::Map {
namespace {

/// These margins extend the viewport towards the camera, because objects just below the lower edge of the screen may be
/// partly visible.
constexpr float kNearMargin = 60;
constexpr float kCloseUpNearMargin = 5;

/// Returns the distance along the ground from the camera to the line where the far plane meets the ground.
float GroundAtFarPlane(const Camera& camera, float pitch, float height) {
    const float radians = pitch * Maths::kDegreesToRadians;
    return (camera.farClip - height * std::sin(radians)) / std::max(std::cos(radians), 0.01f);
}

}  // namespace

void Map::UpdateViewport() {
    if (isEditorMap_) return;
    const Rect before = viewport_;
    const SceneObject& eye = camera()->Owner();
    const ViewportUpdateSetting& closeUp = viewportUpdateSetting_;
    if (eye.EulerAngles().x < closeUp.cameraRotationThreshold &&
        CameraRig::Get().currentHeight < closeUp.cameraHeightThreshold) {
        viewport_ = {eye.Position().x - closeUp.viewportWidth / 2, eye.Position().z - kCloseUpNearMargin,
                     closeUp.viewportWidth, closeUp.viewportHeight};
    } else {
        const Rect seen = GetViewportRect();
        viewport_ = {seen.x, seen.y - kNearMargin, seen.width, seen.height + kNearMargin};
    }
    viewportMoved_ |= viewport_ != before;
}

Rect Map::GetViewportRect(const Camera& camera, float fov, Vector3 cameraPos) {
    const float pitch = Maths::ShortestTurn(0, camera.Owner().EulerAngles().x);
    const auto groundAt = [&](float belowLevel) {
        return belowLevel > 0.01f ? cameraPos.y * Utils::TanOfDegrees(90 - belowLevel)
                                  : GroundAtFarPlane(camera, pitch, cameraPos.y);
    };
    const float near = groundAt(pitch + fov / 2);
    const float far = std::max(groundAt(pitch - fov / 2), near);
    const float halfWidth = Utils::TanOfDegrees(fov / 2) * camera.Aspect() * std::hypot(cameraPos.y, far);
    return {cameraPos.x - halfWidth, cameraPos.z + near, 2 * halfWidth, far - near};
}

Rect Map::GetViewportRect() const {
    return GetViewportRect(*camera(), camera()->fieldOfView, camera()->Owner().Position());
}

Vector2 Map::GetViewportSize(float widthExtension, float heightExtension) const {
    return Scale(GetViewportRect().Size(), {widthExtension, heightExtension});
}

Vector2 Map::CalculateViewportSizeFromHeight(float height) const {
    return GetViewportRect(*camera(), GetCameraFOVAtHeight(height), {0, height, 0}).Size();
}

Vector2 Map::CalculateViewSize(Vector3 viewCenter) const {
    const Rect seen = GetViewportRect();
    return seen.Size() + Utils::Abs(viewCenter - Utils::ToVector3(seen.Center())).XZ() * 2;
}

void Map::SetLookAtPosition(Vector3 newViewCenter) {
    viewportMoved_ = true;
    MoveViewCenter(newViewCenter);
}

void Map::SetEditorLookAtPosition(Vector3 newViewCenter, Vector2 viewportSize) {
    MoveViewCenter(newViewCenter);
    viewport_ = Utils::RectAround(newViewCenter.XZ(), viewportSize);
    ForEachLayer([this](MapLayerBase& layer) { layer.UpdateViewport(viewport_, 0); });
}

void Map::MoveViewCenter(Vector3 newViewCenter) {
    // The look-at point is changed by adding offsets. After an offset that is not finite, the point would never be
    // finite again.
    if (!Utils::IsFinite(newViewCenter)) return;
    const Vector3 offset = newViewCenter - viewCenter();
    data().MoveViewport(offset);
    view().MoveViewport(offset, /*moveCamera=*/false);
}

float Map::GetCameraHeight() const {
    if (!camera()) return 0;
    // Use the height of the camera's root, because the camera itself may shake.
    const CameraRig& rig = CameraRig::Get();
    return (rig.camera == camera() ? *rig.root : camera()->Owner()).Position().y;
}

float Map::GetCameraFOVAtHeight(float cameraHeight) { return CameraRig::Get().GetFOVAtHeight(cameraHeight); }
Vector2 Map::GetCameraMoveHeightRange() { return CameraRig::Get().heightRange; }

Vector3 Map::GetViewCenterFromCamera(const Camera& camera, Vector3 cameraPos) {
    return Utils::IntersectGround({cameraPos, camera.Owner().Forward()});
}

Vector3 Map::CalculateCameraPositionFromLookAtPosition(float posX, float posZ, float cameraHeight, float posY) const {
    return CalculateCameraPosition(camera()->Owner(), {posX, posY, posZ}, cameraHeight);
}

Vector3 Map::CalculateCameraPosition(const SceneObject& eye, Vector3 lookAt, double cameraHeight) {
    const Vector3 forward = eye.Forward();
    // A horizontal camera never looks at the ground. Place the camera above the point.
    if (Maths::Approximately(forward.y, 0)) return lookAt + Vector3::Up() * static_cast<float>(cameraHeight);
    Vector3 position = lookAt + forward * static_cast<float>(cameraHeight / forward.y);
    position.y = static_cast<float>(lookAt.y + cameraHeight);
    return position;
}

Vector3 Map::FromScreenToWorldPosition(Vector2 screenPos, float planeHeight) const {
    return Utils::FromScreenToWorldPosition(screenPos, *camera(), planeHeight);
}

Vector3 Map::FromScreenCenterToWorldPosition() const { return FromScreenToWorldPosition(camera()->PixelSize() / 2); }

void Map::SetZoom(float zoom) {
    data().zoom = zoom;
    ZoomChangeEvent.Invoke(zoom);
}

}  // namespace Qelt::Map
