#pragma once

#include "engine/maths/Vector2.h"
#include "engine/object/CallbackList.h"

/// A finger on the world, at one moment. Positions are screen points.
struct Gesture {
    /// From 0; the mouse is finger 0.
    int fingerIndex = 0;
    Vector2 position;
    Vector2 startPosition;
    /// Since the frame before.
    Vector2 delta;
    /// For `DragEnd` and `TouchUp`: the finger was not lifted, but the window lost it.
    bool cancelled = false;
};

/// What fingers do to the world behind the user interface. A touch that begins on a graphic that is a hit target gives
/// no gesture at all; one that begins beside them gives all of its gestures, wherever it goes.
///
///     Gestures::On(Gestures::Kind::SimpleTap).Add(Bind(this, &Field::Spawn));
class Gestures {
public:
    /// In the order in which one touch raises them. `TouchDown` comes in every frame from the first to the last,
    /// `Drag` in every frame from `DragStart` on. A touch that was neither dragged nor cancelled is a `SimpleTap`.
    enum class Kind { TouchStart, TouchDown, DragStart, Drag, DragEnd, SimpleTap, TouchUp };

    /// Pixels that a finger must move from its start before a drag begins.
    static constexpr float kDragThreshold = 10;

    static CallbackList<const Gesture&>& On(Kind kind);

    /// Called by the frame loop, before the user interface can change by the same touches.
    static void Dispatch();
};
