#pragma once

#include <vector>

#include "protocol/messages/SaveRecord.h"

namespace Game::Data {

/// The armies of a save record that the game cannot show, because their kind is missing in the loaded tables, or
/// because the board and the bag are full. They stay in the record, so that the game can show them later.
class AbsentArmies {
public:
    void AddFromBoard(int posId, int armyId) { armies_.push_back({/*isInBag=*/false, posId, armyId}); }
    void AddFromBag(int slot, int armyId) { armies_.push_back({/*isInBag=*/true, slot, armyId}); }

    /// Adds the absent armies to the lists that are about to be stored. If an army's old place is taken, adds the army
    /// to the bag. The index of an entry in `board` must be the number of the cell.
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
