#pragma once

#include <functional>
#include <vector>

#include "engine/maths/Vector3.h"
#include "engine/object/Callback.h"
#include "engine/object/Ref.h"

class CanvasGroup;
class SceneObject;
class UiRect;

/// Changes a value over game time, for example the position of an object. A tween is a handle: the change continues
/// even if the handle is destroyed. The first step is in the next `AdvanceAll`, so the tween can still be configured by
/// chained calls. If the target is destroyed, the tween stops without calling `WhenCompleted`.
///
///     Tween::Sequence(coin).Append(Tween::JumpLocal(coin, landing, 80, 1, 0.5f))
///         .Append(Tween::MoveLocal(coin, chest, 0.3f))
///         .WhenCompleted(Bind(this, &Chest::Count));
class Tween {
public:
    /// Maps the elapsed fraction of the duration, in 0..1, to the progress of the change.
    using Ease = std::function<float(float)>;
    static float Linear(float time) { return time; }

    struct Shaking {
        float strength = 1;
        /// Swings per second.
        int vibrato = 10;
        /// Each swing has the opposite direction of the previous swing, changed by a random angle. This is the maximum
        /// of the angle, in degrees.
        float randomness = 90;
    };

    /// Calls `apply` in every frame with the progress that the ease returns. The last call gets exactly the ease's
    /// value at 1.
    static Tween Start(ObjectRef target, float seconds, Callback<float> apply);

    // The following tweens start from the value that the target has at their first step.

    static Tween Fade(Ref<CanvasGroup> group, float end, float seconds);
    static Tween MoveAnchored(Ref<UiRect> rect, Vector2 end, float seconds);
    static Tween MoveLocal(Ref<SceneObject> object, Vector3 end, float seconds);
    static Tween Move(Ref<SceneObject> object, Vector3 end, float seconds);
    /// Moves in straight lines through world positions. The speed depends only on the ease, not on the distances
    /// between the points.
    static Tween MoveThrough(Ref<SceneObject> object, std::vector<Vector3> points, float seconds);
    /// Adds `offset` to the world position. Can be combined with other movements of the object.
    static Tween MoveBy(Ref<SceneObject> object, Vector3 offset, float seconds);
    /// Moves in `count` jumps of this height, each of the same duration.
    static Tween JumpLocal(Ref<SceneObject> object, Vector3 end, float height, int count, float seconds);
    /// Shakes the x and y of the local position, without getting weaker, and returns to the original position.
    static Tween Shake(Ref<SceneObject> object, float seconds, Shaking shaking);

    /// Plays the tweens that are added by `Append` and `Insert`. Add them before the first step.
    static Tween Sequence(ObjectRef target);
    /// Starts `part` when all parts that were added before have ended.
    Tween Append(const Tween& part) const;
    Tween Insert(float atSeconds, const Tween& part) const;

    /// Called by the frame loop, once per frame.
    static void AdvanceAll();

    /// The default ease starts fast and slows down, but jumps and shakes are linear. Has no effect on a sequence.
    Tween SetEase(Ease ease) const;
    /// Restarts from the first value each time the end is reached, and never completes. Has no effect on a tween of 0
    /// seconds or on a part of a sequence.
    Tween RepeatForever() const;
    /// Called after every step, including the last.
    Tween WhenUpdated(Callback<> updated) const;
    Tween WhenCompleted(Callback<> completed) const;

    /// Stops at the current value, without calling `WhenCompleted`.
    void Kill() const;
    bool IsRunning() const;

private:
    struct Motion;

    std::shared_ptr<Motion> motion_;
};
