#pragma once

#include "engine/scene/Component.h"

class Camera;

/// Moves its object from the position of `start` to the position of `end`, once or in a loop.
class Move : public Component {
public:
    static void Describe(Fields& fields);

    Ref<SceneObject> start;
    Ref<SceneObject> end;
    /// Seconds from start to end.
    float time = 2;
    float timeLapsed = 0;
    /// If false, the object stops in the last frame before `time` is over, and may not quite reach `end`.
    bool isLoop = true;
    /// Stored but not used.
    Ref<Camera> start_cam;
    /// Stored but not used.
    Ref<Camera> end_cam;

    void SetInfo(Ref<SceneObject> a, Ref<SceneObject> b, float seconds, Ref<Camera> cam_start, Ref<Camera> cam_end);

private:
    void EachFrame() override;
};
