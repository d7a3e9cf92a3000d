#pragma once

#include "engine/maths/Vector3.h"
#include "map/touch/ITouch.h"

namespace Qelt::Map {

enum class GestureType { kOneFingerTap, LongTap, DoubleClick };

/// The state of a gesture when its listeners are called.
enum class GestureState {
    Invalid,   ///< There is no gesture. The listeners are not called.
    Starting,  ///< This is the first frame in which the gesture is recognised.
    Running,   ///< The gesture is still recognised.
    Ending,    ///< The gesture has ended.
    Cancelled  ///< The listeners of another gesture were called.
};

class Gesture {
public:
    virtual ~Gesture() = default;

    GestureState state = GestureState::Invalid;

    virtual GestureType type() const = 0;
    /// Called only in frames with exactly one touch. Returns true if the gesture is recognised in this frame.
    virtual bool Update(const ITouch& touch) = 0;
    /// Called when the gesture has ended or was cancelled. Also called in frames without a gesture.
    virtual void Reset() {}
};

/// A finger touches the screen, stays near the same point and is lifted. The duration does not matter.
class OneFingerTapGesture final : public Gesture {
public:
    Vector2 position;

    GestureType type() const override { return GestureType::kOneFingerTap; }
    bool Update(const ITouch& touch) override;

private:
    Vector2 pressedPosition_;
    bool outOfRange_ = false;
};

/// A finger stays near a point where no object of the map handles clicks. The gesture is recognised from
/// `LONG_TAP_START_TIME` to `LONG_TAP_END_TIME` seconds after the press.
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

/// Two presses near the same point, where no object of the map handles clicks. The gesture is recognised at the second
/// press. If the second press is too late or too far away, both presses are ignored, and the next press counts as a
/// first press.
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
