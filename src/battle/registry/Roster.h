#pragma once

#include <algorithm>
#include <memory>
#include <span>
#include <tuple>
#include <vector>

#include "engine/maths/Vector3.h"
#include "engine/object/Ref.h"

class TActor;

/// The units that a camp has on the field: kinds in the order in which they first came, and within a kind as the units
/// came. It keeps their positions side by side, so that a search of hundreds reads a few kilobytes and no unit.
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
    /// Empties the roster.
    std::vector<std::shared_ptr<TActor>> TakeAll();
    bool HasKind(int type) const { return std::ranges::find(entries_, type, &Entry::type) != entries_.end(); }
    int Count() const { return static_cast<int>(entries_.size()); }

    /// With the positions of this moment. Good until the roster changes.
    std::span<const Entry> Entries();

private:
    /// Units move only in the agents' step, which lies between a frame's start and its late pass, and by jumps.
    using Moment = std::tuple<int64_t /*frame*/, int64_t /*late pass*/, uint64_t /*jumps*/>;

    std::vector<Entry> entries_;
    std::vector<int> typeOrder_;
    Moment readAt_;
};
