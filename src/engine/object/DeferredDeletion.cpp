/*
 * Queues objects for destruction and the memory of destroyed ones for release, and empties both
 * queues in `Run`. `DestroyNow` tears an object down at once, during which its owner can pass the
 * memory to `Add`.
 */
#include "engine/object/DeferredDeletion.h"

#include <map>
#include <utility>
#include <vector>

#include "base/Immortal.h"
#include "engine/loop/Time.h"

namespace {

struct PendingDeletions {
    std::multimap<double, ObjectRef> scheduled;
    std::vector<ObjectRef> toDestroy;
    std::vector<std::unique_ptr<Object>> toDelete;
};
Immortal<PendingDeletions> gPendingDeletions;

}  // namespace

void Destroy(ObjectRef object) {
    if (object) gPendingDeletions->toDestroy.push_back(object);
}

void Destroy(ObjectRef object, float delay) {
    if (object) gPendingDeletions->scheduled.emplace(Time::GameTimeAfter(delay), object);
}

void DestroyNow(ObjectRef object) {
    if (object) DeferredDeletion::TearDown(*object.Get());
}

void DeferredDeletion::Add(std::unique_ptr<Object> object) { gPendingDeletions->toDelete.push_back(std::move(object)); }

void DeferredDeletion::Run() {
    auto& [scheduled, toDestroy, toDelete] = *gPendingDeletions;
    // The map is sorted by time, so the loop can stop at the first entry that is not yet due.
    while (!scheduled.empty() && scheduled.begin()->first <= Time::GameSeconds()) {
        toDestroy.push_back(scheduled.extract(scheduled.begin()).mapped());
    }
    // Destruction callbacks and destructors may add more objects.
    while (!toDestroy.empty() || !toDelete.empty()) {
        // The exchange lets callbacks add to `toDestroy` without disturbing this loop. An object
        // queued twice is an empty reference the second time.
        for (const ObjectRef object : std::exchange(toDestroy, {})) DestroyNow(object);
        std::exchange(toDelete, {}).clear();
    }
}
