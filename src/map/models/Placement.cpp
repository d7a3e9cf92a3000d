/*
 * Writes a placement to a scene object as local values, not world values.
 */
#include "map/models/Placement.h"

#include "engine/scene/SceneObject.h"

namespace Qelt::Map {

void Placement::ApplyTo(SceneObject& object) const {
    object.SetLocalPosition(position);
    object.SetLocalRotation(rotation);
    object.SetLocalScale(scale);
}

}  // namespace Qelt::Map
