/*
 * Puts the armies that were set aside back into the lists of board and bag, in two passes.
 */
#include "game/save/AbsentArmies.h"

#include <algorithm>

namespace Game::Data {
namespace {

template <class Entry>
int32_t* FreePlace(std::vector<Entry>& places, int index) {
    // An index outside the list counts as taken.
    const bool isFree = index >= 0 && index < std::ssize(places) && places[index].ArmyId == 0;
    return isFree ? &places[index].ArmyId : nullptr;
}

}  // namespace

void AbsentArmies::PutInto(std::vector<cspb::FormationData>& board, std::vector<cspb::FormationBagData>& bag) const {
    // These armies wait until all old places are filled. Otherwise one of them could take a bag
    // slot that a later army still claims.
    std::vector<int> displaced;
    for (const Army& army : armies_) {
        int32_t* place = army.isInBag ? FreePlace(bag, army.place) : FreePlace(board, army.place);
        (place ? *place : displaced.emplace_back()) = army.id;
    }
    for (const int armyId : displaced) {
        // A full bag grows by one entry, so that no army is dropped.
        const auto slot = std::ranges::find(bag, 0, &cspb::FormationBagData::ArmyId);
        (slot == bag.end() ? bag.emplace_back() : *slot).ArmyId = armyId;
    }
}

}  // namespace Game::Data
