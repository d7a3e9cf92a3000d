/*
 * Rebuilds the points of a `Ribbon` in each unpaused frame by midpoint displacement. `EachFrame`
 * finds both ends, empties the ribbon and starts the recursion of `CollectLinPos`, which appends
 * the new points in order from start to target.
 */
#include "act/kinds/LightningChain.h"

#include "engine/loop/Time.h"
#include "engine/maths/MathsFields.h"
#include "engine/maths/Random.h"
#include "engine/particles/Ribbon.h"
#include "engine/scene/SceneObject.h"

namespace Qelt::Utils {

REGISTER_TYPE(LightningChain);

void LightningChain::Describe(Fields& fields) {
    fields.Field("detail", &LightningChain::detail);
    fields.Field("displacement", &LightningChain::displacement);
    fields.Field("start", &LightningChain::start);
    fields.Field("target", &LightningChain::target);
    fields.Field("startPosition", &LightningChain::startPosition);
    fields.Field("targetPosition", &LightningChain::targetPosition);
    fields.Field("startOffset", &LightningChain::startOffset);
    fields.Field("targetOffset", &LightningChain::targetOffset);
    fields.Field("yOffset", &LightningChain::yOffset);
}

void LightningChain::AddRequiredComponents(SceneObject& owner) { owner.GetOrAddComponent<Ribbon>(); }

void LightningChain::WhenCreated() { line_ = Owner().GetComponent<Ribbon>(); }

void LightningChain::EachFrame() {
    constexpr float kPausedScale = 1e-5f;
    // Returns before the points are cleared, so the last shape stays in the ribbon during a pause.
    if (std::abs(Time::Scale()) <= kPausedScale) return;

    const Vector3 lift{0, yOffset, 0};
    const Vector3 from = (start ? start->Position() : startPosition) + lift;
    const Vector3 to = (target ? target->Position() : targetPosition) + lift;
    line_->points.clear();
    CollectLinPos(from + startOffset, to + targetOffset, displacement, kMaxHalvings);
    line_->points.push_back(to);
}

void LightningChain::CollectLinPos(Vector3 a, Vector3 b, float push, int halvingsLeft) {
    // With `displacement` 15 and `detail` 1, the push shrinks from 15 to 0.9375 in four halvings,
    // which gives 16 points, and `EachFrame` adds the 17th. If `detail` is 0, `halvingsLeft` ends
    // the recursion.
    if (push < detail || halvingsLeft == 0) return line_->points.push_back(a);
    Vector3 middle = (a + b) / 2;
    for (int axis = 0; axis < 3; ++axis) middle[axis] += (Random::Value() - 0.5f) * push;
    // The half at `a` goes first to keep the points in order.
    CollectLinPos(a, middle, push / 2, halvingsLeft - 1);
    CollectLinPos(middle, b, push / 2, halvingsLeft - 1);
}

}  // namespace Qelt::Utils
