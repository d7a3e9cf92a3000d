#pragma once

#include "engine/maths/Vector3.h"
#include "engine/scene/Component.h"

class Ribbon;

namespace Qelt::Utils {

/// Draws its object's `Ribbon` as a jagged line, anew in every frame that is not paused: each stretch is halved and its
/// middle is pushed aside, by half as much at each halving.
class LightningChain final : public Component {
public:
    /// However fine the detail: 4,096 stretches.
    static constexpr int kMostHalvings = 12;

    static void Describe(Fields& fields);

    /// No stretch is halved whose middle would move by less.
    float detail = 1;
    /// The width of the box in which the first middle lands.
    float displacement = 15;
    /// Without this object, `startPosition` counts.
    Ref<SceneObject> start;
    /// Without this object, `targetPosition` counts.
    Ref<SceneObject> target;
    Vector3 startPosition;
    Vector3 targetPosition;
    Vector3 startOffset;
    /// Bends the way, but the last point lies on the target itself.
    Vector3 targetOffset;
    /// Raises both ends.
    float yOffset = 0;

    void AddRequiredComponents(SceneObject& owner) override;
    void WhenCreated() override;
    void EachFrame() override;

private:
    /// Appends the points from `a` up to, but without, `b`.
    void CollectLinPos(Vector3 a, Vector3 b, float push, int halvingsLeft);

    Ref<Ribbon> line_;
};

}  // namespace Qelt::Utils
