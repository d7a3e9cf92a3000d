/*
 * Keeps the corners of the visible ground area current: it measures once in the first frame, then
 * in every frame once the object has left its initial pose.
 */
#include "core/camera/CameraView.h"

#include "engine/scene/SceneObject.h"

REGISTER_TYPE(CameraView);

void CameraView::FirstFrame() {
    camera_ = Owner().GetComponent<Camera>();
    firstPosition_ = Owner().Position();
    firstAngles_ = Owner().EulerAngles();
    Measure();
}

void CameraView::EachFrame() {
    // The flag stays set, because a return to the initial pose must be measured too.
    hasMoved_ = hasMoved_ || Owner().Position() != firstPosition_ || Owner().EulerAngles() != firstAngles_;
    if (hasMoved_) Measure();
}

void CameraView::Measure() {
    if (camera_) CameraTools::GetPlaneCorners(Plane(), *camera_, corners_);
}
