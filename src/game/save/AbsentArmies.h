#pragma once

#include <vector>

#include "protocol/messages/SaveRecord.h"

namespace Game::Data {

/// The armies of a save record that stand nowhere in the game: their kind came with an update that cannot be had now,
/// or all places are taken. In the record each keeps its place while the game leaves that free, and else waits in the
/// bag.
class AbsentArmies {
public:
    void AddFromBoard(int posId, int armyId) { armies_.push_back({/*isInBag=*/false, posId, armyId}); }
    void AddFromBag(int slot, int armyId) { armies_.push_back({/*isInBag=*/true, slot, armyId}); }

    /// Adds the absent armies to what the game would store. The board's entries are in the order of their cells.
    void PutInto(std::vector<cspb::FormationData>& board, std::vector<cspb::FormationBagData>& bag) const;

private:
    struct Army {
        bool isInBag;
        int place;
        int id;
    };

    std::vector<Army> armies_;
};

}  // namespace Game::Data
