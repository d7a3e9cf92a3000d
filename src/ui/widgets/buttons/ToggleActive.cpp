/*
 * Registers an operation that sets the owner's active state to the opposite of its argument.
 */
#include "ui/widgets/buttons/ToggleActive.h"

#include "engine/scene/SceneObject.h"

REGISTER_TYPE(ToggleActive);

void ToggleActive::Describe(Fields& fields) { fields.Operation("SetToggleActive", &ToggleActive::SetToggleActive); }

void ToggleActive::SetToggleActive(bool active) { Owner().SetActive(!active); }
