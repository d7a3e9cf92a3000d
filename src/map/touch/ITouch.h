#pragma once

#include "map/touch/TouchHistory.h"

namespace Qelt::Map {

/// `Touch`: pressed in this frame. `Release`: lifted or cancelled in this frame.
enum class TouchState { Touch, Touching, Release };

/// A touch by a finger, or a touch that is simulated by the mouse.
struct ITouch {
    /// Smaller movements are ignored as jitter.
    static constexpr float kMinMovement = 2;

    int fingerId = 0;
    TouchState state = TouchState::Touch;
    TouchHistory history{kMinMovement};
    bool alive = true;
    Vector2 scrollDelta;

    /// True after the flags below were set, which happens once for each touch. They tell whether the touch is on the
    /// user interface, and whether its clicks and drags are blocked.
    bool debugFlagIsSet = false;
    bool debugUIObj = false;
    bool debugUIBlockClick = false;
    bool debugUIBlockDrag = false;

    Vector2 position() const { return history.current(); }
    Vector2 lastPosition() const { return history.previous(); }
    Vector2 touchPosition() const { return history.startPosition(); }
    bool isMoved() const { return history.isMoved(); }

    void Reset() {
        history.Clear();
        debugFlagIsSet = false;
    }
};

/// The source of the map's touches. A returned touch is valid until the next frame's input.
class ITouchManagerImpl {
public:
    virtual ~ITouchManagerImpl() = default;

    virtual int touchCount() const = 0;
    virtual ITouch& GetTouch(int index) = 0;
    /// Called once a frame, after the gestures were updated.
    virtual void Update() {}
    /// Starts to listen to `InputMgr`.
    virtual void RegisterTouch() = 0;
    /// Stops listening to `InputMgr`.
    virtual void UnRegisterTouch() = 0;
};

}  // namespace Qelt::Map
