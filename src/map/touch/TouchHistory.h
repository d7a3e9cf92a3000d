#pragma once

#include "engine/maths/Vector2.h"

namespace Qelt::Map {

/// The start point and the last movement of a touch. All points are (0, 0) before the first `AddPoint`.
class TouchHistory {
public:
    explicit TouchHistory(float minDistance) : minDistance_(minDistance) {}

    Vector2 previous() const { return previous_; }
    Vector2 current() const { return current_; }
    Vector2 startPosition() const { return start_; }
    bool isMoved() const { return current_ != previous_; }

    /// Returns true if `point` is the first point, or if it is farther from `previous()` than the minimum distance.
    /// Otherwise, sets the last movement to zero.
    bool AddPoint(Vector2 point) {
        if (start_ == Vector2::Zero()) start_ = point;
        const bool isFirst = previous_ == Vector2::Zero();
        const bool isStep = !isFirst && (point - previous_).SquaredLength() > minDistance_ * minDistance_;
        previous_ = isStep ? current_ : point;
        current_ = point;
        return isFirst || isStep;
    }

    void SetCurPos(Vector2 point) { current_ = point; }

    /// Returns the last movement, or only the part of it along `alongDir`.
    Vector2 GetDelta(Vector2 alongDir = {}) const {
        const Vector2 step = current_ - previous_;
        return alongDir == Vector2::Zero() ? step : alongDir.Normalized() * Dot(step, alongDir.Normalized());
    }

    void Clear() { previous_ = current_ = start_ = {}; }

private:
    Vector2 previous_;
    Vector2 current_;
    Vector2 start_;
    float minDistance_;
};

}  // namespace Qelt::Map
