/*
 * Keeps calls by operation name in a waiting list until their game time comes. Once a frame, the
 * calls whose time has come move to a second list, are sorted by time and run from there. An
 * operation may therefore schedule or cancel calls while others run: new ones go to the waiting
 * list, and cancelling only empties an entry, which is erased later.
 */
#include "engine/scene/DelayedCalls.h"

#include <algorithm>
#include <vector>

#include "base/Format.h"
#include "base/Immortal.h"
#include "base/Log.h"
#include "engine/loop/Time.h"
#include "engine/scene/SceneObject.h"

namespace {

struct DelayedCall {
    /// Emptied to cancel the call, so that the lists can change while they are walked.
    Ref<Component> component;
    std::string operation;
    double time;
};

struct DelayedCallLists {
    std::vector<DelayedCall> waiting;
    /// Those of the step that is running.
    std::vector<DelayedCall> due;
};

Immortal<DelayedCallLists> gDelayedCalls;

template <class Test>
void CancelWhere(const Component& component, const Test& test) {
    for (auto* calls : {&gDelayedCalls->waiting, &gDelayedCalls->due}) {
        for (DelayedCall& call : *calls) {
            if (call.component.InstanceId() == component.InstanceId() && test(call)) call.component = nullptr;
        }
    }
}

}  // namespace

void DelayedCalls::Schedule(Component& component, std::string operation, float delay) {
    if (!component.Type().fields().HasOperation(operation)) {
        return Log::Error(
            Format("{0}: {1} has no operation \"{2}\"", component.Owner().Path(), component.Type().name, operation));
    }
    // A negative delay counts as 0.
    gDelayedCalls->waiting.push_back({component, std::move(operation), Time::GameTimeAfter(std::max(0.0f, delay))});
}

void DelayedCalls::Cancel(const Component& component, std::string_view operation) {
    CancelWhere(component, [operation](const DelayedCall& call) { return call.operation == operation; });
}

void DelayedCalls::CancelAll(const Component& component) {
    CancelWhere(component, [](const DelayedCall&) { return true; });
}

// Leaves out the due calls, and the entries that are empty but not yet erased.
size_t DelayedCalls::PendingCount() {
    return std::ranges::count_if(gDelayedCalls->waiting, [](const auto& call) { return bool{call.component}; });
}

void DelayedCalls::RunDue() {
    auto& [waiting, due] = *gDelayedCalls;
    if (Time::Delta() > 0) {
        for (DelayedCall& call : waiting) {
            // Emptying the waiting entry marks it for `erase_if` below, together with the
            // cancelled ones.
            if (call.component && call.time <= Time::GameSeconds())
                due.push_back({std::exchange(call.component, nullptr), std::move(call.operation), call.time});
        }
    }
    std::erase_if(waiting, [](const DelayedCall& call) { return !call.component; });
    // Calls scheduled for 1.5 and then for 1.2 run as 1.2, 1.5. Equal times keep the order of
    // scheduling.
    std::ranges::stable_sort(due, {}, &DelayedCall::time);
    for (const DelayedCall& call : due) {
        // An earlier call in this loop may have cancelled this one.
        if (call.component) call.component->CallOperation(call.operation);
    }
    due.clear();
}
