/*
 * Switches the mesh renderer on or off by the distance between the object and `go`, at most once
 * per `CheckInteval`. The first frame finds both references and squares the distance, so the
 * checks need no square root.
 */
#include "ui/behaviours/VisableHelper.h"

#include "engine/graphics/Camera.h"
#include "engine/graphics/MeshRenderer.h"
#include "engine/loop/Time.h"
#include "engine/scene/SceneObject.h"

REGISTER_TYPE(VisableHelper);

void VisableHelper::Describe(Fields& fields) {
    fields.Field("go", &VisableHelper::go);
    fields.Field("distance", &VisableHelper::distance);
    fields.Field("CheckInteval", &VisableHelper::CheckInteval);
}

void VisableHelper::FirstFrame() {
    if (const Ref<Camera> camera = Camera::Main(); camera && !go) go = camera->Owner();
    renderer_ = Owner().GetComponent<MeshRenderer>();
    squaredDistance_ = distance * distance;
}

void VisableHelper::EachFrame() {
    // Also applies if either of them is destroyed later.
    if (!go || !renderer_) return SetEnabled(false);
    const double now = Time::RealSeconds();
    if (now - lastCheckTime_ < CheckInteval) return;
    lastCheckTime_ = now;
    // With a distance of 10, the limit is 100. Offsets of 6 and 7 on two axes give 36 + 49 = 85,
    // so the mesh is shown.
    renderer_->SetEnabled((Owner().Position() - go->Position()).SquaredLength() < squaredDistance_);
}
