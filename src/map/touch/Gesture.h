#pragma once

#include "engine/maths/Vector3.h"
#include "map/touch/ITouch.h"

namespace Qelt::Map {

enum class GestureType { kOneFingerTap, LongTap, DoubleClick };

/// Listeners see `Starting` in the first frame in which a gesture is recognised, `Running` in each further one, and
/// `Ending` a frame after the first in which it is not; or `Cancelled`, when another gesture is delivered.
enum class GestureState { Invalid, Starting, Running, Ending, Cancelled };

class Gesture {
public:
    virtual ~Gesture() = default;

    GestureState state = GestureState::Invalid;

    virtual GestureType type() const = 0;
    /// Called with the frame's only touch. Whether the gesture is recognised in this frame.
    virtual bool Update(const ITouch& touch) = 0;
    /// Called when the gesture is over. The map's own gestures begin anew with each press, and have nothing to forget.
    virtual void Reset() {}
};

/// A finger that is lifted where it came down, after however long.
class OneFingerTapGesture final : public Gesture {
public:
    Vector2 position;

    GestureType type() const override { return GestureType::kOneFingerTap; }
    bool Update(const ITouch& touch) override;

private:
    Vector2 pressedPosition_;
    bool outOfRange_ = false;
};

/// A finger that rests on open ground, from `LONG_TAP_START_TIME` to `LONG_TAP_END_TIME` seconds after it came down.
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

/// The second of two presses on open ground. One that comes too late or too far away begins no new pair.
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
