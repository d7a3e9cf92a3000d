#pragma once

#include <algorithm>
#include <memory>
#include <span>
#include <tuple>
#include <vector>

#include "engine/maths/Vector3.h"
#include "engine/object/Ref.h"

class TActor;

/// The units of one camp that are on the battlefield, grouped by kind. Kinds are in the order of their first `Add`, and
/// the units of a kind in the order in which they were added. Positions are copied into the list, so that searches do
/// not have to read every unit.
class Roster {
public:
    struct Entry {
        Vector3 position;
        int type = 0;
        int id = 0;
        std::shared_ptr<TActor> unit;
    };

    void Add(std::shared_ptr<TActor> unit, int type, int id);
    void Remove(const TActor& unit);
    std::shared_ptr<TActor> Find(int type, int id) const;
    std::vector<std::shared_ptr<TActor>> TakeAll();
    bool HasKind(int type) const { return std::ranges::find(entries_, type, &Entry::type) != entries_.end(); }
    int Count() const { return static_cast<int>(entries_.size()); }

    /// Updates the positions if units may have moved. The result is valid until the roster changes.
    std::span<const Entry> Entries();

private:
    /// The counters at the time when the positions were read. If a counter has changed, the positions may be out of
    /// date. The frame number alone is not enough: units walk during a frame, before the late update, and can be moved
    /// to another place at any time.
    using Moment = std::tuple<int64_t /*frame*/, int64_t /*late updates*/, uint64_t /*jumps*/>;

    std::vector<Entry> entries_;
    std::vector<int> typeOrder_;
    Moment readAt_;
};
