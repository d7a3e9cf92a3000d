/*
 * Converts between the plain fields of a test's saved game and the game's own record, which is
 * stored as the device's local copy. Zero marks an empty cell or slot: `Record` writes it, and
 * `StoredBoard` and `StoredBag` leave it out.
 */
#include "tests/support/game/SavedGame.h"

#include "game/armies/FormationGameData.h"
#include "game/save/LocalCopy.h"
#include "game/save/SaveText.h"
#include "game/save/ServerGameData.h"

cspb::SyncData SavedGame::Record() const {
    cspb::SyncData record{.GoldResCount = gold,
                          .DiamondResCount = diamonds,
                          .CurrentLevel = level,
                          .FlashcardCount = draws,
                          .CurTutorialStep = tutorialStep};
    for (int place = 0; place < Game::Data::FormationGameData::kCellCount; ++place) {
        // A board that is not empty is written in full: with only cell 2 set, the other cells get
        // 0. An empty one leaves `Formation` empty.
        if (!board.empty()) record.Formation.push_back({place, board.contains(place) ? board.at(place) : 0});
        // Writes exactly kCellCount slots; armies in `bag` beyond that are not stored.
        record.FormationBag.push_back({place < std::ssize(bag) ? bag[place] : 0});
    }
    return record;
}

void SavedGame::Store() const { Game::Data::LocalCopy::Write(std::nullopt, Game::Data::SaveText::Write(Record())); }

cspb::SyncData StoredRecord() { return Game::Data::ServerGameData::GetLocalData(); }

std::map<int, int> StoredBoard() {
    std::map<int, int> board;
    for (const cspb::FormationData& cell : StoredRecord().Formation) {
        if (cell.ArmyId != 0) board[cell.PosId] = cell.ArmyId;
    }
    return board;
}

std::vector<int> StoredBag() {
    std::vector<int> bag;
    for (const cspb::FormationBagData& slot : StoredRecord().FormationBag) {
        if (slot.ArmyId != 0) bag.push_back(slot.ArmyId);
    }
    return bag;
}
