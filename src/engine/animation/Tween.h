#pragma once

#include <functional>
#include <vector>

#include "engine/maths/Vector3.h"
#include "engine/object/Callback.h"
#include "engine/object/Ref.h"

class CanvasGroup;
class SceneObject;
class UiRect;

/// A handle to one change over game time, which goes on whether the handle is kept or not. It takes its first step in
/// the next animation pass, so it can be set up by chained calls, and dies with its target without completing.
///
///     Tween::Sequence(coin).Append(Tween::JumpLocal(coin, landing, 80, 1, 0.5f))
///         .Append(Tween::MoveLocal(coin, chest, 0.3f))
///         .WhenCompleted(Bind(this, &Chest::Count));
class Tween {
public:
    /// Maps the share of the time to the share of the way.
    using Ease = std::function<float(float)>;
    static float Linear(float time) { return time; }

    struct Shaking {
        float strength = 1;
        /// Swings a second.
        int vibrato = 10;
        /// Degrees by which a swing may miss the opposite of the one before.
        float randomness = 90;
    };

    /// `apply` gets the share of the way in every frame, and exactly that of the end at last.
    static Tween Start(ObjectRef target, float seconds, Callback<float> apply);

    // These start from the value that they find at their first step.
    static Tween Fade(Ref<CanvasGroup> group, float end, float seconds);
    static Tween MoveAnchored(Ref<UiRect> rect, Vector2 end, float seconds);
    static Tween MoveLocal(Ref<SceneObject> object, Vector3 end, float seconds);
    static Tween Move(Ref<SceneObject> object, Vector3 end, float seconds);
    /// Straight from point to point in the world. The share of the way is that of the whole length.
    static Tween MoveThrough(Ref<SceneObject> object, std::vector<Vector3> points, float seconds);
    /// In the world, adding to whatever else moves the object meanwhile.
    static Tween MoveBy(Ref<SceneObject> object, Vector3 offset, float seconds);
    /// Evenly, in `count` arcs that rise `height` above the straight way.
    static Tween JumpLocal(Ref<SceneObject> object, Vector3 end, float height, int count, float seconds);
    /// In the local xy plane, as strongly at the end as at first, and back to where it began.
    static Tween Shake(Ref<SceneObject> object, float seconds, Shaking shaking);

    /// Plays the tweens that it is given before their first step, and lasts until the last of them has ended.
    static Tween Sequence(ObjectRef target);
    /// After all that the sequence holds so far.
    Tween Append(const Tween& part) const;
    /// Together with the part that was given last.
    Tween Join(const Tween& part) const;
    Tween Insert(float atSeconds, const Tween& part) const;

    /// Called by the frame loop, once a frame.
    static void AdvanceAll();

    /// The default starts fast and slows down. A sequence has none of its own.
    Tween SetEase(Ease ease) const;
    /// Starts over from its first value each time it ends, and so never completes.
    Tween RepeatForever() const;
    /// After every step, the last one included.
    Tween WhenUpdated(Callback<> updated) const;
    Tween WhenCompleted(Callback<> completed) const;

    /// Stops where it is, without completing.
    void Kill() const;
    bool IsRunning() const;

private:
    struct Motion;

    std::shared_ptr<Motion> motion_;
};
