/*
 * Keeps a list of the enabled grounds and finds the one nearest to a point. Each ground computes
 * its standing area once, when it is enabled, and both `Near` and the agents work with that area.
 */
#include "engine/navigation/NavigationGround.h"

#include "base/Format.h"
#include "base/Immortal.h"
#include "base/Log.h"
#include "engine/physics/BoxCollider.h"
#include "engine/scene/SceneObject.h"

REGISTER_TYPE(NavigationGround);

namespace {

constexpr float kMargin = 0.2f;
constexpr Vector3 kReach{3, 2, 3};

Immortal<std::vector<Ref<NavigationGround>>> gEnabledGrounds;

}  // namespace

Ref<NavigationGround> NavigationGround::Near(Vector3 point) {
    Ref<NavigationGround> nearest;
    for (const Ref<NavigationGround>& ground : *gEnabledGrounds) {
        const Vector3 offset = ground->ClosestPoint(point) - point;
        // `Bounds` takes a full size, so the reach is doubled: an offset along y may be from -2 to
        // 2.
        if (!Bounds{{}, kReach * 2}.Contains(offset)) continue;
        // At equal distances the ground that was enabled first wins.
        if (!nearest || offset.Length() < Distance(nearest->ClosestPoint(point), point)) nearest = ground;
    }
    return nearest;
}

void NavigationGround::WhenEnabled() {
    if (Owner().Rotation() != Quaternion::Identity())
        Log::Error(Format("The ground {0} is rotated, so agents may leave it", Owner().Name()));
    const Bounds box = Owner().GetComponent<BoxCollider>()->WorldBounds();
    const Vector3 margin{kMargin, 0, kMargin};
    // Both corners have the height of the top side, so the area is flat. A box of 30 by 16 units
    // leaves 29.6 by 15.6.
    top_ = Bounds::FromMinMax(Vector3{box.Min().x, box.Max().y, box.Min().z} + margin, box.Max() - margin);
    gEnabledGrounds->emplace_back(this);
}

void NavigationGround::WhenDisabled() { std::erase(*gEnabledGrounds, Ref(this)); }
