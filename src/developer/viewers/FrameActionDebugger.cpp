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

// Removes the listeners whose owners were destroyed. `Add` does not do this, because it may run on any thread, and only
// the main thread may check owners.
std::vector<Callback<>> FrameActionDebugger::Event::GetValidListeners() {
    const std::scoped_lock lock(mutex_);
    std::erase_if(listeners_, [](const Callback<>& listener) { return !listener; });
    return listeners_;
}

void FrameActionDebugger::Refresh() {
    for (const Callback<>& listener : RefreshEvent.GetValidListeners()) Guard(listener);
}

}  // namespace Qelt::Map
