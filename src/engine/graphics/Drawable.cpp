#include "engine/graphics/Drawable.h"

#include <vector>

#include "base/Immortal.h"

namespace {

/// A component is disabled before it ends, so none of these dangles.
struct RunningDrawables {
    std::vector<Drawable*> all;
};

RunningDrawables& State() { return Immortal<RunningDrawables>(); }

}  // namespace

std::span<Drawable* const> Drawable::AllRunning() { return State().all; }

void Drawable::WhenEnabled() {
    if (place_) return;
    place_ = State().all.size();
    State().all.push_back(this);
}

void Drawable::WhenDisabled() {
    if (!place_) return;
    std::vector<Drawable*>& all = State().all;
    all[*place_] = all.back();
    all.back()->place_ = place_;
    all.pop_back();
    place_.reset();
}
