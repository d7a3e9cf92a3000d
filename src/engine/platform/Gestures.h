#pragma once

#include "engine/maths/Vector2.h"
#include "engine/object/CallbackList.h"

/// The state of a finger that touches the game world. Positions are screen points.
struct Gesture {
    /// 0 for the mouse and for the first finger.
    int fingerIndex = 0;
    Vector2 position;
    Vector2 startPosition;
    /// Movement since the last frame.
    Vector2 delta;
    /// True in the last frame of a touch that ended because the window lost the focus.
    bool cancelled = false;
};

/// Recognizes gestures on the game world, behind the user interface. A touch creates no gestures if it begins on a
/// graphic with `hitTarget`, or if `LastClick::BlocksTouchAt` returns true. Any other touch creates gestures until it
/// ends, even if it moves over the user interface.
///
///     Gestures::On(Gestures::Kind::SimpleTap).Add(Bind(this, &Field::Spawn));
class Gestures {
public:
    /// In the order in which a touch creates them. `TouchDown` is raised in every frame of the touch, `Drag` in every
    /// frame from `DragStart` on. `SimpleTap` is raised if the touch was neither dragged nor cancelled.
    enum class Kind { TouchStart, TouchDown, DragStart, Drag, DragEnd, SimpleTap, TouchUp };

    /// A drag begins when the finger has moved this many pixels from its start.
    static constexpr float kDragThreshold = 10;

    static CallbackList<const Gesture&>& On(Kind kind);

    /// Called by the frame loop before the user interface handles the touches. A touch that closes a panel therefore
    /// creates no gestures in the world behind the panel.
    static void Dispatch();
};
