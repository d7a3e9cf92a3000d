/*
 * Keeps the list of pending batches and gives each a turn per Update, until one finishes and ends
 * the pass; the batches behind it wait for the next Update.
 */
#include "battle/timers/QueueAction.h"

#include <algorithm>

#include "base/Guard.h"
#include "base/Immortal.h"

int QueueCallBackData::NextId() {
    static int next = 0;
    return next++;
}

std::vector<std::shared_ptr<QueueCallBackData>>& QueueAction::Batches() {
    static Immortal<std::vector<std::shared_ptr<QueueCallBackData>>> batches;
    return *batches;
}

bool QueueAction::IsPending(const QueueCallBackData& batch) {
    return std::ranges::any_of(Batches(), [&](const auto& pending) { return pending.get() == &batch; });
}

void QueueAction::RemoveCallback(int id) {
    std::erase_if(Batches(), [&](const auto& batch) { return batch->id == id; });
}

void QueueAction::Update() {
    // Iterate over a copy, since callbacks may add and remove batches.
    for (const auto& batch : std::vector(Batches())) {
        // An earlier batch may have removed this one. The copied pointer still keeps it alive,
        // even if it removes itself during Execute.
        if (!IsPending(*batch)) continue;
        bool isFinished = false;
        // If Execute does not return normally, isFinished stays false and the batch keeps its
        // remaining calls.
        Guard([&] { isFinished = batch->Execute(); });
        if (isFinished) return RemoveCallback(batch->id);
    }
}
