#include "engine/graphics/Drawable.h"

#include <vector>

#include "base/Immortal.h"

namespace {

/// The pointers are always valid, because a drawable is removed when it is disabled, and every component is disabled
/// before it is destroyed.
struct RunningDrawables {
    std::vector<Drawable*> all;
};

Immortal<RunningDrawables> gRunningDrawables;

}  // namespace

std::span<Drawable* const> Drawable::AllRunning() { return gRunningDrawables->all; }

void Drawable::WhenEnabled() {
    if (index_) return;
    index_ = gRunningDrawables->all.size();
    gRunningDrawables->all.push_back(this);
}

void Drawable::WhenDisabled() {
    if (!index_) return;
    std::vector<Drawable*>& all = gRunningDrawables->all;
    all[*index_] = all.back();
    all.back()->index_ = index_;
    all.pop_back();
    index_.reset();
}
