#pragma once

#include <vector>

#include "protocol/messages/SaveRecord.h"

namespace Game::Data {

/// The armies of a save record that the game cannot show: their kind is missing in the loaded tables, or the board and
/// the bag are full. They are kept in the record, so that a later version or a free place can show them again.
class AbsentArmies {
public:
    void AddFromBoard(int posId, int armyId) { armies_.push_back({/*isInBag=*/false, posId, armyId}); }
    void AddFromBag(int slot, int armyId) { armies_.push_back({/*isInBag=*/true, slot, armyId}); }

    /// Adds the absent armies to the lists that are about to be stored. An army returns to its place in the record if
    /// that is free, otherwise it goes to the bag. `board` must have one entry for each cell, in their order.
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
