#pragma once

#include <vector>

#include "engine/maths/Vector3.h"
#include "ui/actions/UIAction.h"

namespace Qelt {

/// Moves its target from `startPos` along a line or a Bézier curve. With `isWorldPos` the points are world positions,
/// otherwise anchored positions.
class BezirAction : public Cloneable<BezirAction, UICostantAction> {
public:
    BezirAction(Vector3 startPos, Vector3 targetPos, float time, bool isWorldPos);
    BezirAction(Vector3 startPos, Vector3 targetPos, Vector3 conPos, float time, bool isWorldPos);
    BezirAction(Vector3 startPos, Vector3 targetPos, Vector3 conPos, Vector3 conPos2, float time, bool isWorldPos);

private:
    BezirAction(std::vector<Vector3> points, float time, bool isWorldPos);
    Vector3 PointAt(float progress) const;
    void Apply(float progress) override;

    std::vector<Vector3> points_;
    bool isWorldPos_;
};

/// Moves its target towards another object by `speed` screen pixels in each tick. Ends when the target arrives or the
/// other object is destroyed.
class FollowAction : public Cloneable<FollowAction> {
public:
    FollowAction(Ref<SceneObject> target, float speed) : followed_(target), speed_(speed) {}

private:
    void Begin(SceneObject& target) override;
    void Tick(float dt) override;

    Ref<SceneObject> followed_;
    float speed_;
};

/// Applies the changes of another object's local position, rotation and scale to its own target. Ends if either object
/// is destroyed.
class ImitateAction : public Cloneable<ImitateAction> {
public:
    explicit ImitateAction(Ref<SceneObject> target) : imitated_(target) {}

private:
    struct Placement {
        static Placement Of(const SceneObject& object);

        Vector3 angles, position, scale;
    };

    void Begin(SceneObject& target) override;
    void Tick(float dt) override;

    Ref<SceneObject> imitated_;
    Placement lastSeen_;
};

}  // namespace Qelt
