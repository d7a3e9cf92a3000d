/*
 * Checks the rules for placing, moving and merging armies on the board and in the bag. A test
 * starts from a described board, given as cell and army id, and a bag, calls the board's methods
 * and compares the stored record, so a move that changed memory without being saved would fail.
 * Ids of one kind are consecutive: merging two equal armies gives the id one higher, as kPan and
 * kPan become kPan + 1.
 */
#include "battle/armies/TBaseArmyFormation.h"
#include "tests/support/game/GameTest.h"

using Game::Data::FormationGameData;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

namespace {

class BoardRulesTest : public GameTest {
protected:
    using Board = std::map<int, int>;

    // A cell that is still locked at the level these tests start with, used as a target that has
    // to be refused.
    static constexpr int kLockedCell = 48;
    // The highest id of its kind: two of these are equal and still cannot be merged.
    static constexpr int kTopPan = kPan + 199;
};

TEST_F(BoardRulesTest, ANewPlayerHasThreeArmiesAndTheBoardIsNotSavedYet) {
    Start();
    EXPECT_THAT(board.FindSameLevelMatrixByArmyID(kBuckler), ElementsAre(2, 3, 4));
    EXPECT_EQ(board.GetFormationCount(), 3);
    EXPECT_THAT(board.GetFormationBagValidIds(), IsEmpty());
    EXPECT_THAT(StoredRecord().Formation, IsEmpty());
}

TEST_F(BoardRulesTest, TheNextCellsAreMarkedAndUnlockAtTheirLevel) {
    Start();
    // The loop variable and the game's level advance together, so both name the same level in the
    // body.
    for (int level = 1; level <= 200; ++level, game.LevelData().NextGameLevel()) {
        // The set is sorted, so its first element is the nearest unlock level ahead. With cells
        // unlocking at 1, 5, 5 and 9, level 3 marks both cells of level 5 with a 5 and leaves the
        // others at 0. Once nothing is ahead the set is empty, and the check for that must come
        // before begin is read.
        std::set<int> levelsAhead;
        for (const int unlock : board.GetFormtionUnlockData()) {
            if (unlock > level) levelsAhead.insert(unlock);
        }
        for (const auto& cell : board.GetFormation()) {
            const int unlock = board.GetFormtionUnlockData()[cell->posId];
            ASSERT_EQ(cell->isUnLock, unlock <= level);
            ASSERT_EQ(cell->nextUnlockLevel, !levelsAhead.empty() && unlock == *levelsAhead.begin() ? unlock : 0);
        }
    }
}

TEST_F(BoardRulesTest, EachMoveIsSavedAndUpdatesTheSoldiers) {
    // Traced through: cells 2 and 3 merge into kPan + 1 on cell 3, which moves to 9. The Poker
    // from the bag raises cell 4 to kPoker + 1. The Pan from the bag goes to the empty cell 2 and
    // is swapped there for the Buckler, and cell 9 returns to the bag. This leaves the Buckler and
    // kPoker + 1 on the board, and kPan and kPan + 1 in the bag.
    Start({.board = {{2, kPan}, {3, kPan}, {4, kPoker}}, .bag = {kBuckler, kPoker, kPan}});
    EXPECT_TRUE(board.SynthesisMatrix(2, 3));
    EXPECT_TRUE(board.ExchangeMatrixByPosId(3, 9));
    EXPECT_TRUE(board.BagSynthesisToFormation(kPoker, 4));
    EXPECT_TRUE(board.BagToFormation(kPan, 2));
    EXPECT_TRUE(board.BagSwapToFormation(kBuckler, 2));
    EXPECT_TRUE(board.FormationToBag(9));
    EXPECT_EQ(StoredBoard(), (Board{{2, kBuckler}, {4, kPoker + 1}}));
    EXPECT_THAT(StoredBag(), ElementsAre(kPan, kPan + 1));

    RunFrame();
    for (const auto& cell : board.GetFormation()) {
        EXPECT_EQ(cell->gameObject->ChildCount(), cell->soliderCount) << cell->posId;
    }
    EXPECT_THAT(log.Errors(), IsEmpty());
}

TEST_F(BoardRulesTest, ARemovedCellIsReplacedByAnEmptyOne) {
    Start({.board = {{2, kPan}, {3, kPoker}}});
    // Passing null must leave an empty cell and not a gap, because the exchange that follows needs
    // cell 3 as its target.
    board.SyncMatrix(3, nullptr);
    EXPECT_EQ(StoredBoard(), (Board{{2, kPan}}));
    EXPECT_TRUE(board.ExchangeMatrixByPosId(2, 3));
    board.AddMatrix(4, board.GetMatrixByPosId(3));
    board.SyncMatrix(3, nullptr);
    EXPECT_EQ(board.CreatMatrixByEmpty(kBuckler), 2);
    EXPECT_EQ(StoredBoard(), (Board{{2, kBuckler}, {4, kPan}}));
}

TEST_F(BoardRulesTest, WithoutPlacesForAllNewArmiesNoneIsPlaced) {
    Start();
    while (board.FreePlaces() > 1) board.CreatMatrixByEmpty(kPan);
    // The list is placed as a whole or not at all. With one place left, two armies are refused and
    // the place stays free, which the single army then takes.
    EXPECT_THROW(board.CreatMatrixByEmpty({kPan, kPan}), std::logic_error);
    EXPECT_EQ(board.FreePlaces(), 1);
    EXPECT_EQ(board.CreatMatrixByEmpty(std::vector{kPan}).size(), 1u);
}

TEST_F(BoardRulesTest, ARefusedMoveChangesNothing) {
    Start({.board = {{2, kPan}, {3, kPoker}, {4, kTopPan}, {9, kTopPan}}, .bag = {kTopPan, kPan}});
    const cspb::SyncData before = StoredRecord();
    // The refusals cover a locked cell, a cell outside the board, unequal armies, a cell with
    // itself, two armies of the highest level, empty cells, an occupied target, an army that is
    // not in the bag and the id 0.
    EXPECT_FALSE(board.ExchangeMatrixByPosId(2, kLockedCell));
    EXPECT_FALSE(board.ExchangeMatrixByPosId(2, 49));
    EXPECT_FALSE(board.SynthesisMatrix(2, 3));
    EXPECT_FALSE(board.SynthesisMatrix(2, 2));
    EXPECT_FALSE(board.SynthesisMatrix(4, 9));
    EXPECT_FALSE(board.SynthesisMatrix(10, 11));
    EXPECT_FALSE(board.FormationToBag(10));
    EXPECT_FALSE(board.BagToFormation(kPan, 3));
    EXPECT_FALSE(board.BagToFormation(kPan, kLockedCell));
    EXPECT_FALSE(board.BagToFormation(kBuckler, 10));
    EXPECT_FALSE(board.BagSynthesisToFormation(kTopPan, 4));
    EXPECT_FALSE(board.BagSynthesisToFormation(kPan, 3));
    EXPECT_FALSE(board.BagSwapToFormation(0, 3));
    // Saves explicitly, so that a refused move that had changed the board in memory would show up
    // in the record.
    board.SaveFormation();
    EXPECT_EQ(StoredRecord().Formation, before.Formation);
    EXPECT_EQ(StoredRecord().FormationBag, before.FormationBag);
    EXPECT_EQ(Toast(), "");
}

TEST_F(BoardRulesTest, AMergeFromTheBagRequiresItsGameLevel) {
    Start({.board = {{2, kPan + 4}}, .bag = {kPan + 4}});
    EXPECT_FALSE(board.BagSynthesisToFormation(kPan + 4, 2));
    EXPECT_THAT(Toast(), HasSubstr(std::to_string(FormationGameData::MergeStage(5))));
    // Reaching the stage named in the message is enough; the level need not exceed it.
    game.LevelData().SetCurrGameLevel(FormationGameData::MergeStage(5));
    EXPECT_TRUE(board.BagSynthesisToFormation(kPan + 4, 2));
}

TEST_F(BoardRulesTest, TheLastArmyStaysOnTheBoard) {
    Start({.board = {{2, kPan}}});
    EXPECT_FALSE(board.FormationToBag(2));
    EXPECT_THAT(Toast(), HasSubstr("Somebody has to fight"));
}

TEST_F(BoardRulesTest, WithAFullBagAnArmyStaysOnTheBoard) {
    Start({.board = {{2, kPan}, {3, kPoker}}, .bag = std::vector(49, kBuckler)});
    EXPECT_FALSE(board.FormationToBag(2));
    EXPECT_THAT(Toast(), HasSubstr("full"));
    EXPECT_EQ(board.GetMatrixByPosId(2)->armyId, kPan);
}

// At the starting level the five Pans give two pairs and one left over. The two kPan + 1 stay
// apart, since merging them needs a higher game level.
TEST_F(BoardRulesTest, MergingTheBagContinuesUpToTheAllowedLevel) {
    Start({.board = {{2, kPoker}}, .bag = {kPan, kPan, kPoker, kPan, kPan, kPan}});
    EXPECT_FALSE(board.CheckHasAutoMergeList(kPoker, /*includeFormation=*/false));
    EXPECT_TRUE(board.CheckHasAutoMergeList(kPoker, /*includeFormation=*/true));
    EXPECT_EQ(board.MergeAllBagFormation().size(), 2);
    EXPECT_THAT(StoredBag(), ElementsAre(kPan + 1, kPoker, kPan + 1, kPan));
    EXPECT_FALSE(board.CheckHasAutoMergeList(-1, /*includeFormation=*/false));

    // The bag now holds two kPan and three kPan + 1. The pair makes a fourth kPan + 1, the four
    // make two kPan + 2, and these make one kPan + 3, all in one call.
    game.LevelData().SetCurrGameLevel(FormationGameData::MergeStage(3));
    for (const int armyId : {kPan, kPan + 1}) board.AddFormationBag(armyId);
    board.MergeAllBagFormation();
    EXPECT_THAT(StoredBag(), testing::UnorderedElementsAre(kPan + 3, kPoker));
}

TEST_F(BoardRulesTest, AMovedArmyCanBeToldFromAnEqualArmyOnItsOldCell) {
    Start({.board = {{2, kPan}}, .bag = {kPan}});
    ASSERT_TRUE(board.ExchangeMatrixByPosId(2, 9));
    ASSERT_TRUE(board.BagToFormation(kPan, 2));
    // Both cells hold the same army id now, so RemoveMatrix must tell them apart by something
    // else, or the army on cell 2 would go instead.
    board.RemoveMatrix(*board.GetMatrixByPosId(9));
    EXPECT_EQ(StoredBoard(), (Board{{2, kPan}}));
}

TEST_F(BoardRulesTest, EditsKeepCellsAndSaveRecordConsistent) {
    Start({.board = {{2, kPan}, {3, kPoker}, {4, kBuckler}}});
    board.ExchangeMatrix(*board.GetMatrixByPosId(2), *board.GetMatrixByPosId(3));
    board.RemoveMatrix(*board.GetMatrixByPosId(4));
    EXPECT_EQ(StoredBoard(), (Board{{2, kPoker}, {3, kPan}}));
    EXPECT_EQ(board.GetMatrixByPosId(3)->gameObject->Name(), "3");
    // A tag that is not on the board logs an error and leaves the armies where they are. The log
    // must hold exactly this message, so the edits before it have to be silent.
    board.ExchangeMatrixByTag("nobody", board.GetMatrixByPosId(2)->tag);
    EXPECT_THAT(log.Errors(), ElementsAre("要交换的方阵不在当前阵容中"));
    board.RemoveAllMatrix();
    EXPECT_THAT(StoredBoard(), IsEmpty());
}

}  // namespace
