/*
 * Keeps units grouped by type, with the types in the order in which they were first added, and
 * caches their positions. `Add` maintains the grouping, and `Entries` refreshes the positions at
 * most once per moment.
 */
#include "battle/registry/Roster.h"

#include <algorithm>

#include "base/SetIfNew.h"
#include "battle/units/TActor.h"
#include "engine/loop/Time.h"
#include "foundation/frame/FrameUpdateMgr.h"

void Roster::Add(std::shared_ptr<TActor> unit, int type, int id) {
    if (std::ranges::count(typeOrder_, type) == 0) typeOrder_.push_back(type);
    const auto rankOf = [&](int kind) { return std::ranges::find(typeOrder_, kind); };
    // Finds the place behind the last unit of the same type. After types 7 and 3, another 7 gives
    // 7, 7, 3.
    const auto place =
        std::ranges::upper_bound(entries_, rankOf(type), {}, [&](const Entry& entry) { return rankOf(entry.type); });
    // Read here because `Entries` may already have refreshed the positions for this moment and
    // would not read the new unit's.
    const Vector3 position = unit->WorldPos();
    entries_.insert(place, {position, type, id, std::move(unit)});
}

void Roster::Remove(const TActor& unit) {
    const auto found = std::ranges::find(entries_, &unit, [](const Entry& entry) { return entry.unit.get(); });
    if (found != entries_.end()) entries_.erase(found);
}

std::shared_ptr<TActor> Roster::Find(int type, int id) const {
    const auto found =
        std::ranges::find_if(entries_, [&](const Entry& entry) { return entry.type == type && entry.id == id; });
    return found == entries_.end() ? nullptr : found->unit;
}

std::vector<std::shared_ptr<TActor>> Roster::TakeAll() {
    std::vector<std::shared_ptr<TActor>> units;
    // `entries_` is emptied, but `typeOrder_` stays, so later units keep the old order of types.
    for (Entry& entry : std::exchange(entries_, {})) units.push_back(std::move(entry.unit));
    return units;
}

std::span<const Roster::Entry> Roster::Entries() {
    const Moment now{Time::FrameNumber(), Qelt::FrameUpdateMgr::gGetLateFrameCount(), SpriteMoveComp::JumpCount()};
    // A new frame, late frame or jump makes the positions stale. The returned span points into
    // `entries_`, so do not use it after `Add`, `Remove` or `TakeAll`.
    if (SetIfNew(readAt_, now)) {
        for (Entry& entry : entries_) entry.position = entry.unit->WorldPos();
    }
    return entries_;
}
