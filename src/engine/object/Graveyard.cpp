/*
 * Separates the end of an object from the release of its memory. `Destroy` only notes a reference,
 * `DestroyNow` runs the tear-down, and `Bury` takes memory that `Sweep` frees after the tear-downs
 * of the same round.
 */
#include "engine/object/Graveyard.h"

#include <map>
#include <utility>
#include <vector>

#include "base/Immortal.h"
#include "engine/loop/Time.h"

namespace {

struct GraveyardState {
    std::multimap<double, ObjectRef> doomedLater;
    std::vector<ObjectRef> doomed;
    std::vector<std::unique_ptr<Object>> buried;
};
Immortal<GraveyardState> gDeferredDeletions;

}  // namespace

void Destroy(ObjectRef object) {
    if (object) gDeferredDeletions->doomed.push_back(object);
}

void Destroy(ObjectRef object, float delay) {
    // Stores the due time, not the delay, so entries need no countdown.
    if (object) gDeferredDeletions->doomedLater.emplace(Time::GameTimeAfter(delay), object);
}

void DestroyNow(ObjectRef object) {
    if (object) Graveyard::TearDown(*object.Get());
}

void Graveyard::Bury(std::unique_ptr<Object> object) { gDeferredDeletions->buried.push_back(std::move(object)); }

void Graveyard::Sweep() {
    auto& [doomedLater, doomed, buried] = *gDeferredDeletions;
    while (!doomedLater.empty() && doomedLater.begin()->first <= Time::GameSeconds()) {
        doomed.push_back(doomedLater.extract(doomedLater.begin()).mapped());
    }
    // Destruction callbacks and destructors may add more objects.
    while (!doomed.empty() || !buried.empty()) {
        for (const ObjectRef object : std::exchange(doomed, {})) DestroyNow(object);
        // The old vector is cleared apart from `buried`, so a destructor that calls `Bury` appends
        // to a fresh one, which the next round handles.
        std::exchange(buried, {}).clear();
    }
}
