/*
 * Stores a limited number of positions with their game time and averages the speeds between
 * neighbours.
 */
#include "map/camera/CameraStatistics.h"

#include "engine/loop/Time.h"

namespace Qelt::Map {

void CameraStatistics::Add(Vector3 position) {
    if (history_.size() == capacity_) history_.erase(history_.begin());
    history_.push_back({position, Time::GameSeconds()});
}

Vector2 CameraStatistics::AverageSpeeds() const {
    Vector2 sum;
    float steps = 0;
    for (size_t later = 1; later < history_.size(); ++later) {
        const Vector3 step = history_[later].position - history_[later - 1].position;
        const auto seconds = static_cast<float>(history_[later].time - history_[later - 1].time);
        // Without elapsed game time, a step has no speed and would cause a division by zero.
        if (seconds <= 0) continue;
        sum += Vector2{step.XZ().Length(), std::abs(step.y)} / seconds;
        ++steps;
    }
    // Steps count equally, however long they took.
    return steps > 0 ? sum / steps : sum;
}

}  // namespace Qelt::Map
