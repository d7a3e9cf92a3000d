/*
 * Gives visible gizmos the highest sorting order and hands `DrawGizmos` a pen for the current
 * camera. Without an order, a gizmo is not drawn.
 */
#include "engine/gizmos/Gizmo.h"

#include <limits>

#include "engine/gizmos/GizmoPen.h"
#include "engine/graphics/Camera.h"
#include "engine/scene/SceneObject.h"

std::optional<DrawOrder> Gizmo::OrderFor(const Camera& camera) {
    if (!areShown_ || !camera.Sees(Owner().Layer())) return std::nullopt;
    return DrawOrder{.sortingOrder = std::numeric_limits<int>::max(), .rank = InstanceId()};
}

void Gizmo::Draw(const Camera& camera, DrawList& list) {
    GizmoPen pen(camera, list);
    DrawGizmos(pen);
}
