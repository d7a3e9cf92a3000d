#pragma once

#include "engine/maths/Vector3.h"
#include "map/touch/ITouch.h"

namespace Qelt::Map {

enum class GestureType { kOneFingerTap, LongTap, DoubleClick };

/// The state of a gesture. The comments tell when the gesture's listeners are called with each state.
enum class GestureState {
    Invalid,   ///< Never.
    Starting,  ///< In the first frame in which the gesture is recognised.
    Running,   ///< In each further frame in which the gesture is recognised.
    Ending,    ///< Two frames after the last frame in which the gesture was recognised.
    Cancelled  ///< When listeners of another gesture are called.
};

class Gesture {
public:
    virtual ~Gesture() = default;

    GestureState state = GestureState::Invalid;

    virtual GestureType type() const = 0;
    /// Called only in frames with exactly one touch. Returns true if the gesture is recognised in this frame.
    virtual bool Update(const ITouch& touch) = 0;
    /// Called when the gesture has ended or was cancelled. Also called in each frame while there is no gesture.
    virtual void Reset() {}
};

/// A finger is lifted near the point where it was pressed, no matter how long it was down.
class OneFingerTapGesture final : public Gesture {
public:
    Vector2 position;

    GestureType type() const override { return GestureType::kOneFingerTap; }
    bool Update(const ITouch& touch) override;

private:
    Vector2 pressedPosition_;
    bool outOfRange_ = false;
};

/// A finger rests on a point where no object handles clicks. Recognised from `LONG_TAP_START_TIME` to
/// `LONG_TAP_END_TIME` seconds after the press.
class LongTapGesture final : public Gesture {
public:
    static constexpr float LONG_TAP_START_TIME = 0.2f;
    static constexpr float LONG_TAP_END_TIME = 0.7f;

    Vector2 position;
    Vector3 worldPosition;

    GestureType type() const override { return GestureType::LongTap; }
    bool Update(const ITouch& touch) override;

private:
    bool triggered_ = false;
    float heldSeconds_ = 0;
};

/// Two presses at nearly the same point, where no object handles clicks. Recognised at the second press. A second press
/// that is too late or too far away is ignored, and does not start a new pair.
class DoubleClickGesture final : public Gesture {
public:
    static constexpr float INTERVAL = 0.3f;
    static constexpr float DISTANCE_TOLERANCE = 50;

    Vector2 ClickPosition;
    Vector3 ClickWorldPosition;

    GestureType type() const override { return GestureType::DoubleClick; }
    bool Update(const ITouch& touch) override;

private:
    bool hasFirstPress_ = false;
    double firstPressTime_ = 0;
};

}  // namespace Qelt::Map
