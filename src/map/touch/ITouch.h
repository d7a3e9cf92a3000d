#pragma once

#include "map/touch/TouchHistory.h"

namespace Qelt::Map {

/// `Touch`: pressed in this frame. `Release`: lifted or cancelled in this frame.
enum class TouchState { Touch, Touching, Release };

/// A touch by a finger, or a touch that the mouse simulates.
struct ITouch {
    /// Smaller movements are ignored as jitter.
    static constexpr float kMinMovement = 2;

    int fingerId = 0;
    TouchState state = TouchState::Touch;
    TouchHistory history{kMinMovement};
    bool alive = true;
    Vector2 scrollDelta;

    /// True after `TouchManager` has set the next three flags. The flags are set once for each touch.
    bool debugFlagIsSet = false;
    /// True if the touch is on the user interface.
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

/// The source of the map's touches. The result of `GetTouch` is valid until the input of the next frame.
class ITouchManagerImpl {
public:
    virtual ~ITouchManagerImpl() = default;

    virtual int touchCount() const = 0;
    virtual ITouch& GetTouch(int index) = 0;
    /// Called once per frame, after the gestures were updated.
    virtual void Update() {}
    /// Starts to listen to `InputMgr`.
    virtual void RegisterTouch() = 0;
    /// Stops listening to `InputMgr`.
    virtual void UnRegisterTouch() = 0;
};

}  // namespace Qelt::Map
