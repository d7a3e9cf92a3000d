#pragma once

#include "map/touch/TouchHistory.h"

namespace Qelt::Map {

/// `Touch`: it began in this frame. `Release`: it ended or was cancelled in this frame.
enum class TouchState { Touch, Touching, Release };

/// A finger, or what the mouse makes look like one.
struct ITouch {
    /// Smaller steps are jitter.
    static constexpr float kLeastStep = 2;

    int fingerId = 0;
    TouchState state = TouchState::Touch;
    TouchHistory history{kLeastStep};
    bool alive = true;
    Vector2 scrollDelta;

    /// Whether the other debug flags tell what lay under the touch, which is looked up once.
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

/// Where the map's touches come from. A touch that it hands out is good until the next frame's input.
class ITouchManagerImpl {
public:
    virtual ~ITouchManagerImpl() = default;

    virtual int touchCount() const = 0;
    virtual ITouch& GetTouch(int index) = 0;
    /// Called once a frame, after the gestures.
    virtual void Update() {}
    /// Begins listening to `InputMgr`.
    virtual void RegisterTouch() = 0;
    /// Ends listening to `InputMgr`.
    virtual void UnRegisterTouch() = 0;
};

}  // namespace Qelt::Map
