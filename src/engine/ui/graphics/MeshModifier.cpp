/*
 * Passes the request on to the object's `Graphic`, if it has one.
 */
#include "engine/ui/graphics/MeshModifier.h"

#include "engine/ui/graphics/Graphic.h"

void MeshModifier::MarkMeshDirty() {
    if (const Ref<Graphic> graphic = Owner().GetComponent<Graphic>()) graphic->MarkMeshDirty();
}
