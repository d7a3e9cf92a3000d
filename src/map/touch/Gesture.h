#pragma once

#include "engine/maths/Vector3.h"
#include "map/touch/ITouch.h"

namespace Qelt::Map {

enum class GestureType { kOneFingerTap, LongTap, DoubleClick };

/// The state of a gesture. Its listeners receive `Starting` in the first frame in which the gesture is recognised, and
/// `Running` in each further frame. They receive `Ending` one frame after the first frame in which the gesture is not
/// recognised, or `Cancelled` when listeners of another gesture are called.
enum class GestureState { Invalid, Starting, Running, Ending, Cancelled };

class Gesture {
public:
    virtual ~Gesture() = default;

    GestureState state = GestureState::Invalid;

    virtual GestureType type() const = 0;
    /// Called if there is exactly one touch in this frame. Returns true if the gesture is recognised in this frame.
    virtual bool Update(const ITouch& touch) = 0;
    /// Called when the gesture has ended or was cancelled, and in each frame in which it is neither running nor
    /// recognised.
    virtual void Reset() {}
};

/// A finger is lifted near the point where it was pressed, after any time.
class OneFingerTapGesture final : public Gesture {
public:
    Vector2 position;

    GestureType type() const override { return GestureType::kOneFingerTap; }
    bool Update(const ITouch& touch) override;

private:
    Vector2 pressedPosition_;
    bool outOfRange_ = false;
};

/// A finger rests on open ground. Recognised from `LONG_TAP_START_TIME` to `LONG_TAP_END_TIME` seconds after the press.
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

/// Two presses on open ground. Recognised at the second press. A second press that is too late or too far away is
/// ignored, and does not start a new pair.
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
