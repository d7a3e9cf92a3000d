/*
 * Small independent helpers for names, comparisons, copies and visibility. Both screen tests
 * project the position with the camera and leave the decision to `IsOutside`, differing only in
 * the margin.
 */
#include "foundation/utilities/SCommon.h"

#include "engine/graphics/Camera.h"
#include "engine/scene/Templates.h"

namespace Qelt::SCommon {
namespace {

bool IsOutside(Vector3 viewportPoint, float margin) {
    // With a margin of 0.1, values from -0.1 to 1.1 count as inside.
    const auto outside = [&](float value) { return value < -margin || value > 1 + margin; };
    return outside(viewportPoint.x) || outside(viewportPoint.y);
}

}  // namespace

std::string GetUniqueName(std::string_view prefix) {
    // Shared by all prefixes: "a" and then "b" give "a1001" and "b1002".
    static int64_t uniqueIndex = 1000;
    return Format("{0}{1}", prefix, ++uniqueIndex);
}

bool ApproximatelyVec3(Vector3 a, Vector3 b, float epsilon) {
    // The comparison is strict, so with an `epsilon` of 0 even equal vectors do not match.
    return std::abs(a.x - b.x) < epsilon && std::abs(a.y - b.y) < epsilon && std::abs(a.z - b.z) < epsilon;
}

bool ApproximatelyVec2(Vector2 a, Vector2 b) { return ApproximatelyVec3(Vector3::FromXY(a), Vector3::FromXY(b)); }

Ref<SceneObject> CloneGameObject(Ref<SceneObject> obj, bool /*show*/) {
    if (!obj) return nullptr;
    const Ref<SceneObject> copy = Templates::Copy(*obj, obj->Position(), obj->Rotation(), obj->Parent());
    if (copy) copy->SetActive(true);
    return copy;
}

bool IsOutScreen(const Camera& camera, Vector3 worldPos) { return IsOutside(camera.WorldToViewport(worldPos), 0); }

bool IsOutScreenEx(const Camera& camera, Vector3 worldPos) { return IsOutside(camera.WorldToViewport(worldPos), 0.1f); }

}  // namespace Qelt::SCommon
