#pragma once

#include "core/camera/CameraTools.h"

/// Tracks which area of the ground the camera on its object sees.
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
