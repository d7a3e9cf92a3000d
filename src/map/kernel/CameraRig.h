#pragma once

#include <functional>

#include "engine/graphics/Camera.h"

namespace Qelt::Map {

class KeepScaleConfig;

/// The state of the map's camera, for the map and its layers. Code that changes the height of the camera root must
/// update `currentHeight` and `lastHeight`.
struct CameraRig {
    static CameraRig& Get();

    /// Uses the camera of the root's child "MainCamera". Does nothing while the previous camera exists.
    void Attach(Ref<SceneObject> cameraRoot);
    void Detach();
    void NoteMove(float height) { lastHeight = std::exchange(currentHeight, height); }
    /// If `fovAtHeight` is not set, returns the camera's present field of view, or 0 if there is no camera.
    float GetFOVAtHeight(float height) const;

    /// The camera's parent. A shake moves only the camera, not the root.
    Ref<SceneObject> root;
    Ref<Camera> camera;
    /// The root's height after the last move.
    float currentHeight = 0;
    /// The root's height before the last move.
    float lastHeight = 0;

    /// The lowest and the highest camera height in the current camera settings.
    Vector2 heightRange;
    std::function<float(float height)> fovAtHeight;
    Ref<KeepScaleConfig> buildingScaleConfig;
};

namespace Utils {

/// Returns the width of the map camera's near plane for this vertical field of view. Returns 1 if there is no map or no
/// camera.
float CalculateViewportWidth(float fov);

}  // namespace Utils
}  // namespace Qelt::Map
