#pragma once

#include "engine/scene/Component.h"

class Camera;

/// Slides its object from one marker to another, once or again and again.
class Move : public Component {
public:
    static void Describe(Fields& fields);

    Ref<SceneObject> start;
    Ref<SceneObject> end;
    /// Seconds for the whole way.
    float time = 2;
    float timeLapsed = 0;
    /// Whether the way begins anew at its end. If not, the object stays where the last step before the end put it.
    bool isLoop = true;
    /// Only stored.
    Ref<Camera> start_cam;
    /// Only stored.
    Ref<Camera> end_cam;

    void SetInfo(Ref<SceneObject> a, Ref<SceneObject> b, float seconds, Ref<Camera> cam_start, Ref<Camera> cam_end);

private:
    void EachFrame() override;
};
