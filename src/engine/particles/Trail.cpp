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
    if (footprints_.empty() || footprints_.back().position != position) footprints_.push_back({position, clock_});
    while (footprints_.size() > 1 && clock_ - footprints_[1].time >= seconds) footprints_.erase(footprints_.begin());
    // The object has not moved: the next movement starts at the current time.
    if (footprints_.size() == 1) footprints_.front().time = clock_;
}

void Trail::WhenDisabled() {
    Band::WhenDisabled();
    Clear();
}

void Trail::ListStations(std::vector<Station>& stations) const {
    for (const Footprint& footprint : footprints_ | std::views::reverse) {
        const float along = seconds > 0 ? static_cast<float>(clock_ - footprint.time) / seconds : 1;
        if (along <= 1 || stations.empty()) {
            stations.push_back({footprint.position, along});
            continue;
        }
        // Interpolates the end, which would otherwise jump from one past position to the next.
        const Station last = stations.back();
        stations.push_back({Lerp(last.position, footprint.position, Maths::InverseLerp(last.along, along, 1)), 1});
    }
}
