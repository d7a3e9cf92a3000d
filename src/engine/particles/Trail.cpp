#include "engine/particles/Trail.h"

#include <ranges>

#include "engine/scene/SceneObject.h"

REGISTER_TYPE(Trail);

void Trail::Describe(Fields& fields) {
    Band::Describe(fields);
    fields.Field("seconds", &Trail::seconds);
}

void Trail::LateInFrame() {
    const float passed = FrameTime();
    if (passed <= 0) return;
    clock_ += passed;
    const Vector3 position = Owner().Position();
    if (pastPositions_.empty() || pastPositions_.back().position != position)
        pastPositions_.push_back({position, clock_});
    while (pastPositions_.size() > 1 && clock_ - pastPositions_[1].time >= seconds)
        pastPositions_.erase(pastPositions_.begin());
    // If only one position is left, the object is still at this position. Update the time, so that the trail of the
    // next movement starts at the current time.
    if (pastPositions_.size() == 1) pastPositions_.front().time = clock_;
}

void Trail::WhenDisabled() {
    Band::WhenDisabled();
    Clear();
}

void Trail::CollectPath(std::vector<PathPoint>& path) const {
    for (const PastPosition& past : pastPositions_ | std::views::reverse) {
        const float along = seconds > 0 ? static_cast<float>(clock_ - past.time) / seconds : 1;
        if (along <= 1 || path.empty()) {
            path.push_back({past.position, along});
            continue;
        }
        // Interpolates the end, which would otherwise jump from one past position to the next.
        const PathPoint last = path.back();
        path.push_back({Lerp(last.position, past.position, Maths::InverseLerp(last.along, along, 1)), 1});
    }
}
