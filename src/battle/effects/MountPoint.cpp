/*
 * Finds marked points of a model by searching its `MountPoint` components, and attaches objects to
 * a parent.
 */
#include "battle/effects/MountPoint.h"

#include "engine/scene/SceneObject.h"

namespace Game::Effect {

REGISTER_TYPE(MountPoint);

void MountPoint::Describe(Fields& fields) { fields.Field("mountPointType", &MountPoint::mountPointType); }

Ref<SceneObject> MountPoint::Find(const SceneObject& model, MountPointEnum type) {
    for (const Ref<MountPoint>& point : model.GetComponentsBelow<MountPoint>(Among::All)) {
        if (point->mountPointType == type) return point->Owner();
    }
    return nullptr;
}

void MountPoint::Hang(SceneObject& object, const Ref<SceneObject>& parent) {
    if (!parent) return;
    // The parent comes first, because the local position and rotation set below are relative to
    // it.
    object.SetParent(parent);
    object.SetLocalPosition({});
    object.SetLocalRotation({});
}

}  // namespace Game::Effect
