#include "engine/graphics/Drawable.h"

#include <vector>

#include "base/Immortal.h"

namespace {

/// A component is disabled before it ends, so none of these dangles.
struct RunningDrawables {
    std::vector<Drawable*> all;
    uint64_t lastSerial = 0;
};

RunningDrawables& State() { return Immortal<RunningDrawables>(); }

}  // namespace

std::span<Drawable* const> Drawable::AllRunning() { return State().all; }

void Drawable::WhenEnabled() {
    if (serial_ != 0) return;
    serial_ = ++State().lastSerial;
    place_ = State().all.size();
    State().all.push_back(this);
}

void Drawable::WhenDisabled() {
    if (std::exchange(serial_, 0) == 0) return;
    std::vector<Drawable*>& all = State().all;
    all[place_] = all.back();
    all[place_]->place_ = place_;
    all.pop_back();
}
