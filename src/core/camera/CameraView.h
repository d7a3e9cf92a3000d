#pragma once

#include "core/camera/CameraTools.h"

/// Calculates which area of the ground is seen by the camera on the same object.
class CameraView : public Component {
public:
    const CameraTools::Corners& Corners() const { return corners_; }
    /// Does nothing: the game never draws the area.
    void DrawCameraViewRect() const {}

    void FirstFrame() override;
    void EachFrame() override;

private:
    void Measure();

    Ref<Camera> camera_;
    Vector3 firstPosition_;
    Vector3 firstAngles_;
    bool hasMoved_ = false;
    CameraTools::Corners corners_;
};
