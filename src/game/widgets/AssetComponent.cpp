/*
 * Registers the component and describes its asset list by name.
 */
#include "game/widgets/AssetComponent.h"

REGISTER_TYPE(AssetComponent);

void AssetComponent::Describe(Fields& fields) { fields.Field("ResList", &AssetComponent::ResList); }
