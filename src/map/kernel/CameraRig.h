#pragma once

#include <functional>

#include "engine/graphics/Camera.h"

namespace Qelt::Map {

class KeepScaleConfig;

/// The camera state that the map and its layers read. The code that moves the camera must keep it up to date.
struct CameraRig {
    static CameraRig& Get();

    /// Uses the camera of the root's child "MainCamera". Does nothing while the previous camera exists.
    void Attach(Ref<SceneObject> cameraRoot);
    void Detach();
    /// Call this after moving the root to a height.
    void NoteMove(float height) { lastHeight = std::exchange(currentHeight, height); }
    /// Without settings, returns the camera's present field of view, or 0 if there is no camera.
    float GetFOVAtHeight(float height) const;

    /// The camera's parent. Its position counts as the camera's position.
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
