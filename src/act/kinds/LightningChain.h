#pragma once

#include "engine/maths/Vector3.h"
#include "engine/scene/Component.h"

class Ribbon;

namespace Qelt::Utils {

/// Draws the object's `Ribbon` as lightning, which changes in each frame unless the game is paused. The line is divided
/// in half several times. Each time, the new midpoints are moved at random, by half as much as before.
class LightningChain final : public Component {
public:
    /// Limits the line to 4,096 segments, even if `detail` is very small.
    static constexpr int kMaxHalvings = 12;

    static void Describe(Fields& fields);

    /// The line is not divided further when the random displacement is smaller than this value. Smaller values create
    /// more segments.
    float detail = 1;
    /// The first midpoint is placed at random in a box of this size around the middle of the line.
    float displacement = 15;
    /// If null, `startPosition` is used.
    Ref<SceneObject> start;
    /// If null, `targetPosition` is used.
    Ref<SceneObject> target;
    Vector3 startPosition;
    Vector3 targetPosition;
    Vector3 startOffset;
    /// The last point of the lightning is at the target. All other points are calculated as if the target were moved by
    /// this offset.
    Vector3 targetOffset;
    /// Raises both ends.
    float yOffset = 0;

    void AddRequiredComponents(SceneObject& owner) override;
    void WhenCreated() override;
    void EachFrame() override;

private:
    /// Appends the points from `a` to `b`, excluding `b`.
    void CollectLinPos(Vector3 a, Vector3 b, float push, int halvingsLeft);

    Ref<Ribbon> line_;
};

}  // namespace Qelt::Utils
