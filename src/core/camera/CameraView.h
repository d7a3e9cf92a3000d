#pragma once

#include "core/camera/CameraTools.h"

/// Keeps the footprint of its object's camera on the ground up to date.
class CameraView : public Component {
public:
    const CameraTools::Corners& Corners() const { return corners_; }
    /// The footprint is only a value; nothing shows it in the game.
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
