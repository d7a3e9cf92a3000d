/*
 * Holds one camera state that the whole program shares. `Attach` fills it from a root object, and
 * `Detach` clears only the root and the camera, so heights and settings survive.
 */
#include "map/kernel/CameraRig.h"

#include "base/Immortal.h"
#include "map/geometry/Projection.h"
#include "map/kernel/Map.h"

namespace Qelt::Map {

CameraRig& CameraRig::Get() {
    static Immortal<CameraRig> instance;
    return *instance;
}

void CameraRig::Attach(Ref<SceneObject> cameraRoot) {
    if (camera || !cameraRoot) return;
    root = cameraRoot;
    if (const Ref<SceneObject> holder = root->Find("MainCamera")) camera = holder->GetComponent<Camera>();
    // Both heights start equal, so attaching does not look like a move.
    currentHeight = lastHeight = root->Position().y;
}

void CameraRig::Detach() {
    root = nullptr;
    camera = nullptr;
}

float CameraRig::GetFOVAtHeight(float height) const {
    if (fovAtHeight) return fovAtHeight(height);
    return camera ? camera->fieldOfView : 0;
}

float Utils::CalculateViewportWidth(float fov) {
    const Ref<Camera> camera = Map::currentMap() ? Map::Current().camera() : nullptr;
    // With an aspect of 2, a field of view of 90 degrees and a near plane at 0.5, the width is 2 *
    // 1 * 0.5 * 2 = 2.
    return camera ? camera->Aspect() * TanOfDegrees(fov / 2) * camera->nearClip * 2 : 1;
}

}  // namespace Qelt::Map
