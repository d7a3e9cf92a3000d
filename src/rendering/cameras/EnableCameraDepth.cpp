/*
 * Asks the camera on the same object for a depth texture once, in the first frame, or logs an
 * error.
 */
#include "rendering/cameras/EnableCameraDepth.h"

#include "core/log/D.h"
#include "engine/graphics/Camera.h"
#include "engine/scene/SceneObject.h"

REGISTER_TYPE(EnableCameraDepth);

void EnableCameraDepth::FirstFrame() {
    const Ref<Camera> camera = Owner().GetComponent<Camera>();
    if (!camera) return Qelt::D::Error("EnableCameraDepth: {0} has no camera.", Owner().Path());
    camera->makesDepthTexture = true;
}
