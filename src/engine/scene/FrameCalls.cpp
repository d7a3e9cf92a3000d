/*
 * Queues components that still need `FirstFrame`, and keeps one list for each of the two per-frame
 * callbacks. Both run functions first work off the queue, which moves components into the lists,
 * and then walk their own list. A component that is added during `EachFrame` can thus get
 * `FirstFrame` and `LateInFrame` from the next `RunLateInFrame`, before its first `EachFrame`.
 */
#include "engine/scene/FrameCalls.h"

#include <utility>
#include <vector>

#include "base/Guard.h"
#include "engine/scene/Component.h"

/// The running components that override one callback, for example `EachFrame`. Removing a component leaves a null
/// pointer, so that the list may change during an iteration.
class FrameCalls::List {
public:
    // `index` selects the field in which a component keeps its place in this list. It is negative
    // while the component is not in the list.
    explicit List(int Component::*index) : index_(index) {}

    void Add(Component& component) {
        if (component.*index_ >= 0) return;
        component.*index_ = static_cast<int>(components_.size());
        components_.push_back(&component);
    }

    void Remove(Component& component) {
        if (component.*index_ < 0) return;
        // The stored index finds the slot without a search, and the places of the other components
        // stay valid.
        components_[std::exchange(component.*index_, -1)] = nullptr;
        hasGaps_ = true;
    }

    template <class Call>
    void Run(Call call) {
        if (std::exchange(hasGaps_, false)) CloseGaps();
        // The count is fixed beforehand, so components that a callback adds wait for the next run.
        // Indexing stays valid when `Add` reallocates the vector.
        for (size_t index = 0, count = components_.size(); index < count; ++index) {
            if (Component* component = components_[index]) Guard([&] { call(*component); });
        }
    }

private:
    void CloseGaps() {
        std::erase(components_, nullptr);
        // For example, [A, null, C] becomes [A, C], and the index of C goes from 2 to 1.
        for (int index = 0; Component * component : components_) component->*index_ = index++;
    }

    int Component::*index_;
    std::vector<Component*> components_;
    bool hasGaps_ = false;
};

struct FrameCalls::State {
    std::vector<Ref<Component>> awaitingFirstFrame;
    List eachFrame{&Component::eachFrameIndex_};
    List late{&Component::lateIndex_};
};
constinit Immortal<FrameCalls::State> FrameCalls::gState;

void FrameCalls::Add(Component& component) {
    if (component.Type().overrides.firstFrame && !component.hadFirstFrame_) {
        gState->awaitingFirstFrame.push_back(component);
    } else {
        AddToLists(component);
    }
}

// Leaves the `FirstFrame` queue alone, because `RunFirstFrames` skips components that are not
// running.
void FrameCalls::Remove(Component& component) {
    gState->eachFrame.Remove(component);
    gState->late.Remove(component);
}

void FrameCalls::RunEachFrame() {
    RunFirstFrames();
    gState->eachFrame.Run([](Component& component) { component.EachFrame(); });
}

void FrameCalls::RunLateInFrame() {
    RunFirstFrames();
    gState->late.Run([](Component& component) { component.LateInFrame(); });
}

void FrameCalls::AddToLists(Component& component) {
    if (component.Type().overrides.eachFrame) gState->eachFrame.Add(component);
    if (component.Type().overrides.lateInFrame) gState->late.Add(component);
}

void FrameCalls::RunFirstFrames() {
    auto& awaiting = gState->awaitingFirstFrame;
    // Uses an index, because `FirstFrame` may create more components. They are processed in the same loop.
    for (size_t index = 0; index < awaiting.size(); ++index) {
        Component* component = awaiting[index].Get();
        // The exchange comes last, so a component that is not running keeps its `FirstFrame` for
        // later. One that was queued twice gets it once.
        if (!component || !component->IsRunning() || std::exchange(component->hadFirstFrame_, true)) continue;
        // Comes before `FirstFrame`, so that a `Remove` during that callback finds the entries.
        AddToLists(*component);
        Guard([component] { component->FirstFrame(); });
    }
    awaiting.clear();
}
