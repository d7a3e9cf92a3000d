/*
 * Keeps the box that `Init` last set and draws it without using the owner's transform.
 */
#include "developer/gizmos/DrawRegion.h"

#include "engine/gizmos/GizmoPen.h"

namespace Qelt::Map {

REGISTER_TYPE(DrawRegion);

void DrawRegion::Init(Vector3 center, Vector3 size, Color color) {
    center_ = center;
    size_ = size;
    color_ = color;
}

void DrawRegion::DrawGizmos(GizmoPen& pen) { pen.WireBox({center_, size_}, color_); }

}  // namespace Qelt::Map
