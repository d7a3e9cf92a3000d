#pragma once

#include "engine/scene/Component.h"

class MeshRenderer;

/// Shows its object's mesh only while that is nearer to `go` than `distance`. Without either it switches itself off.
class VisableHelper final : public Component {
public:
    static void Describe(Fields& fields);

    /// Empty: the main camera.
    Ref<SceneObject> go;
    /// Read in the first frame.
    float distance = 10;
    /// Real seconds between two checks.
    float CheckInteval = 0.1f;

private:
    void FirstFrame() override;
    void EachFrame() override;

    Ref<MeshRenderer> renderer_;
    double lastCheckTime_ = 0;
    float squaredDistance_ = 0;
};
