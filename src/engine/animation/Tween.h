#pragma once

#include <functional>

#include "engine/maths/Vector2.h"
#include "engine/object/Callback.h"
#include "engine/object/Ref.h"

class CanvasGroup;
class UiRect;

/// A handle to one change over game time, which goes on whether the handle is kept or not. It takes its first step in
/// the next animation pass, so it can be set up by chained calls, and dies with its target without completing.
class Tween {
public:
    /// Maps the share of the time to the share of the way.
    using Ease = std::function<float(float)>;

    /// `apply` gets the share of the way in every frame, and exactly that of the end at last.
    static Tween Start(ObjectRef target, float seconds, Callback<float> apply);
    // Both start from the value as it is now.
    static Tween MoveAnchored(Ref<UiRect> rect, Vector2 end, float seconds);
    static Tween Fade(Ref<CanvasGroup> group, float end, float seconds);

    /// The frame's step.
    static void AdvanceAll();

    /// The default starts fast and slows down.
    Tween SetEase(Ease ease) const;
    Tween WhenCompleted(Callback<> completed) const;

    /// Stops where it is, without completing.
    void Kill() const;
    bool IsRunning() const;

private:
    struct Motion;

    std::shared_ptr<Motion> motion_;
};
