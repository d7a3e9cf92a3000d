/*
 * Takes over from the main camera while enabled, hands back when disabled, and refits the view in
 * each frame from the sizes stored at creation, so that the widening does not add up.
 */
#include "tools/page/ToolCamera.h"

#include <algorithm>
#include <cmath>

#include "engine/graphics/Camera.h"
#include "engine/scene/SceneObject.h"

REGISTER_TYPE(ToolCamera);

namespace {

constexpr float kStoredAspect = 9.0f / 16;

}  // namespace

void ToolCamera::WhenCreated() {
    camera_ = Owner().GetComponent<Camera>();
    storedSize_ = camera_->orthographicSize;
    storedFieldOfView_ = camera_->fieldOfView;
}

void ToolCamera::WhenEnabled() {
    replaced_ = Camera::Main();
    if (replaced_ == camera_) replaced_ = {};
    if (replaced_) replaced_->SetEnabled(false);
}

void ToolCamera::WhenDisabled() {
    if (replaced_) replaced_->SetEnabled(true);
}

void ToolCamera::EachFrame() {
    // At an aspect of 0.5, `opening` is 0.5625 / 0.5 = 1.125. It scales the tangent of the half
    // angle, because the visible height grows with the tangent and not with the angle.
    const float opening = std::max(1.0f, kStoredAspect / camera_->Aspect());
    const float slope = opening * std::tan(storedFieldOfView_ / 2 * Maths::kDegreesToRadians);
    camera_->orthographicSize = opening * storedSize_;
    camera_->fieldOfView = 2 * std::atan(slope) / Maths::kDegreesToRadians;
}
