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

void QueueAction::RemoveCallback(int id) {
    std::erase_if(Batches(), [&](const auto& batch) { return batch->id == id; });
}

void QueueAction::Update() {
    // Iterate over a copy, since callbacks may add and remove batches.
    for (const auto& batch : std::vector(Batches())) {
        if (std::ranges::count(Batches(), batch) == 0) continue;
        bool isFinished = false;
        Guard([&] { isFinished = batch->Execute(); });
        if (isFinished) return RemoveCallback(batch->id);
    }
}
