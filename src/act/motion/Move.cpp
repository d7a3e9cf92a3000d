/*
 * Places its object in each frame on the line between the current positions of two other objects,
 * and so follows them if they move.
 */
#include "act/motion/Move.h"

#include "engine/graphics/Camera.h"
#include "engine/loop/Time.h"
#include "engine/scene/SceneObject.h"

REGISTER_TYPE(Move);

void Move::Describe(Fields& fields) {
    fields.Field("start", &Move::start);
    fields.Field("end", &Move::end);
    fields.Field("time", &Move::time);
    fields.Field("timeLapsed", &Move::timeLapsed);
    fields.Field("isLoop", &Move::isLoop);
    fields.Field("start_cam", &Move::start_cam);
    fields.Field("end_cam", &Move::end_cam);
}

void Move::SetInfo(Ref<SceneObject> a, Ref<SceneObject> b, float seconds, Ref<Camera> cam_start, Ref<Camera> cam_end) {
    start = a;
    end = b;
    time = seconds;
    start_cam = cam_start;
    end_cam = cam_end;
}

void Move::EachFrame() {
    if (!start || !end) return;
    timeLapsed += Time::Delta();
    if (timeLapsed > time) {
        if (!isLoop) return;
        // Keeps the excess, so that the loop runs evenly: with a `time` of 2, a lapsed time of 2.1
        // becomes 0.1.
        timeLapsed -= time;
    }
    Owner().SetPosition(Lerp(start->Position(), end->Position(), time > 0 ? timeLapsed / time : 1));
}
