#pragma once

#include <functional>

#include "engine/graphics/Camera.h"

namespace Qelt::Map {

class KeepScaleConfig;

/// What the map and its layers know of their camera. Whoever steers the camera keeps it true; the map only reads it.
struct CameraRig {
    static CameraRig& Get();

    /// The camera is on the root's child "MainCamera". Nothing changes while an earlier camera lives.
    void Attach(Ref<SceneObject> cameraRoot);
    void Detach();
    /// To be called when the root has been put at this height.
    void NoteMove(float height) { lastHeight = std::exchange(currentHeight, height); }
    /// Without settings the field of view stays what it is.
    float GetFOVAtHeight(float height) const;

    /// Its position is the camera's for the whole map.
    Ref<SceneObject> root;
    Ref<Camera> camera;
    /// The root's height after the latest move.
    float currentHeight = 0;
    /// The root's height before the latest move.
    float lastHeight = 0;

    // From the camera settings in use.
    /// The lowest and the highest height, by the camera settings in use.
    Vector2 heightRange;
    std::function<float(float height)> fovAtHeight;
    Ref<KeepScaleConfig> buildingScaleConfig;
};

namespace Utils {

/// The width of the map camera's near plane at this vertical field of view; 1 without a map.
float CalculateViewportWidth(float fov);

}  // namespace Utils
}  // namespace Qelt::Map
