#pragma once

#include "engine/scene/Component.h"

class MeshRenderer;

/// Shows the object's mesh only while `go` is closer than `distance`. This component is disabled if the mesh or `go` is
/// missing.
class VisableHelper final : public Component {
public:
    static void Describe(Fields& fields);

    /// If null, the main camera is used.
    Ref<SceneObject> go;
    /// Read only in the first frame.
    float distance = 10;
    /// Seconds of real time between two checks.
    float CheckInteval = 0.1f;

private:
    void FirstFrame() override;
    void EachFrame() override;

    Ref<MeshRenderer> renderer_;
    double lastCheckTime_ = 0;
    float squaredDistance_ = 0;
};
