#include "developer/viewers/FrameActionDebugger.h"

#include <algorithm>

#include "base/Guard.h"

namespace Qelt::Map {

REGISTER_TYPE(FrameActionDebugger);

void FrameActionDebugger::Event::Add(Callback<> listener) {
    const std::scoped_lock lock(mutex_);
    listeners_.push_back(std::move(listener));
}

void FrameActionDebugger::Event::Remove(const Callback<>& listener) {
    const std::scoped_lock lock(mutex_);
    const auto latest = std::find(listeners_.rbegin(), listeners_.rend(), listener);
    if (latest != listeners_.rend()) listeners_.erase(std::next(latest).base());
}

// Only the main thread may ask whether an owner lives, so the dead are dropped here and not in `Add`.
std::vector<Callback<>> FrameActionDebugger::Event::LivingListeners() {
    const std::scoped_lock lock(mutex_);
    std::erase_if(listeners_, [](const Callback<>& listener) { return !listener; });
    return listeners_;
}

void FrameActionDebugger::Refresh() {
    for (const Callback<>& listener : RefreshEvent.LivingListeners()) Guard(listener);
}

}  // namespace Qelt::Map
