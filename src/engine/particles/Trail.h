#pragma once

#include "engine/particles/Band.h"

/// A band along the recent path of its object, starting at the object. The path is cleared when the component is
/// disabled.
///
///     "Trail": {"seconds": 0.2, "width": 0.05, "endWidth": 0, "color": "#FFFFFF80"}
class Trail : public Band {
public:
    static void Describe(Fields& fields);

    /// The trail shows the path of the last `seconds` seconds.
    float seconds = 0.3f;

    /// Call this after moving the object to a distant position. Otherwise the trail draws a line to that position.
    void Clear() { pastPositions_.clear(); }

    void LateInFrame() override;
    void WhenDisabled() override;

private:
    struct PastPosition {
        Vector3 position;
        double time = 0;
    };

    bool HasSomethingToDraw() const override { return pastPositions_.size() > 1; }
    void CollectPath(std::vector<PathPoint>& path) const override;

    /// Sorted by time, the oldest first. Only the oldest may be older than `seconds`.
    std::vector<PastPosition> pastPositions_;
    double clock_ = 0;
};
