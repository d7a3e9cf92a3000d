/*
 * Drags armies over the barracks board with simulated touches and checks what the player and the
 * save would see. Each test starts a game with a given board, since a touch has an effect only
 * while the barracks are open, and then aims at the screen points of cells. The results are read
 * from the stored board and bag, the markers on the tiles, the toast and the fired events. After a
 * finished or interrupted drag, ExpectAtRest checks that no trace of it is left on the board.
 */
#include "battle/armies/TBaseArmyFormation.h"
#include "engine/platform/Input.h"
#include "game/board/TerrainMgr.h"
#include "net/events/EventMgr.h"
#include "tests/support/game/GameTest.h"

using Action = PointerInput::Action;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

namespace {

class BoardTouchTest : public GameTest {
protected:
    using Board = std::map<int, int>;

    // A drop here sends an army to the bag, as the last row of the drop table shows.
    static constexpr Vector2 kOnTheBarracks{360, 120};

    void StartInBarracks(const Board& armies, int level = 1) {
        Start({.level = level, .board = armies});
        OpenBarracks();
    }
    void DragArmy(int from, int to) { Drag(PointOfCell(from), PointOfCell(to)); }

    // The marker is a pointer to a member, so that one loop serves all kinds of marker. The result
    // is in ascending order of posId, from 0 to 48.
    static std::vector<int> TilesShowing(Ref<SceneObject> TerrainItem::*marker) {
        std::vector<int> tiles;
        for (int posId = 0; posId < 49; ++posId) {
            if ((TerrainMgr::I().GetPhalanx(std::to_string(posId))->*marker)->IsActiveItself()) tiles.push_back(posId);
        }
        return tiles;
    }

    /// Expects all armies to be visible on their cells, and only the markers of free cells on the tiles.
    void ExpectAtRest() {
        std::vector<int> freeCells;
        for (const auto& cell : board.GetFormation()) {
            // The list is compared with the ascending list of TilesShowing, so GetFormation must
            // return the cells in order of posId.
            if (cell->isUnLock && cell->armyId == 0) freeCells.push_back(cell->posId);
            if (cell->armyId == 0) continue;
            const Vector3 offset = cell->gameObject->LocalPosition() - cell->centerPosition;
            EXPECT_LT(offset.Length(), 0.2f) << cell->posId;
            EXPECT_TRUE(cell->gameObject->ActiveInHierarchy()) << cell->posId;
            EXPECT_EQ(cell->gameObject->Layer(), 19) << cell->posId;
        }
        EXPECT_EQ(TilesShowing(&TerrainItem::add), freeCells);
        EXPECT_THAT(TilesShowing(&TerrainItem::highlight), IsEmpty());
        EXPECT_THAT(TilesShowing(&TerrainItem::selectEff), IsEmpty());
        EXPECT_THAT(log.Errors(), IsEmpty());
    }
};

TEST_F(BoardTouchTest, ADroppedArmyMovesMergesOrSwaps) {
    StartInBarracks({{2, kPan}, {3, kPoker}, {4, kPan}, {9, kBuckler}});
    // At 0.49 of the way to cell 3 the point is still nearer to cell 4. Past the middle, the army
    // would meet the buckler that cell 3 holds by then, and swap instead of merging.
    const Vector2 edgeOfCell4 = Lerp(PointOfCell(4), PointOfCell(3), 0.49f);
    // The rows share one game, so each expected board is the start of the next row. The buckler
    // goes from cell 9 to 10 in the fourth row, and the fifth row then swaps it with the army of
    // cell 3.
    const std::tuple<const char*, int, Vector2, Board> drops[] = {
        {"its own cell", 2, PointOfCell(2) + Vector2{30, 0}, {{2, kPan}, {3, kPoker}, {4, kPan}, {9, kBuckler}}},
        {"a locked cell", 2, PointOfCell(48), {{2, kPan}, {3, kPoker}, {4, kPan}, {9, kBuckler}}},
        {"the lawn", 2, {360, 1200}, {{2, kPan}, {3, kPoker}, {4, kPan}, {9, kBuckler}}},
        {"a free cell", 9, PointOfCell(10), {{2, kPan}, {3, kPoker}, {4, kPan}, {10, kBuckler}}},
        {"another army", 3, PointOfCell(10), {{2, kPan}, {3, kBuckler}, {4, kPan}, {10, kPoker}}},
        {"the edge of its equal", 2, edgeOfCell4, {{3, kBuckler}, {4, kPan + 1}, {10, kPoker}}},
        {"the barracks", 3, kOnTheBarracks, {{4, kPan + 1}, {10, kPoker}}},
    };
    for (const auto& [place, from, to, expected] : drops) {
        SCOPED_TRACE(place);
        Drag(PointOfCell(from), to);
        EXPECT_EQ(StoredBoard(), expected);
        ExpectAtRest();
    }
    // Only the drop on the barracks may fill the bag. It took the buckler that the swap had put on
    // cell 3.
    EXPECT_THAT(StoredBag(), ElementsAre(kBuckler));
}

// While an army is carried, highlight marks the cell it came from, and selectEff marks that cell
// and those of equal armies. The press on cell 3, whose army has no equal, must mark nothing.
TEST_F(BoardTouchTest, ADraggedArmyHighlightsItsCellAndEqualArmies) {
    StartInBarracks({{2, kPan}, {3, kPan + 1}, {4, kPan}});
    Touch(Action::Press, PointOfCell(3));
    EXPECT_THAT(TilesShowing(&TerrainItem::selectEff), IsEmpty());
    Touch(Action::Release, PointOfCell(3));

    Carry(PointOfCell(2), PointOfCell(10));
    EXPECT_THAT(TilesShowing(&TerrainItem::highlight), ElementsAre(2));
    EXPECT_THAT(TilesShowing(&TerrainItem::selectEff), ElementsAre(2, 4));
    Touch(Action::Release, PointOfCell(4));
    EXPECT_THAT(TilesShowing(&TerrainItem::comOnceEff), ElementsAre(4));
}

TEST_F(BoardTouchTest, AFastDragMovesTheArmyOnWhichItStarted) {
    StartInBarracks({{2, kPan}, {3, kPoker}});
    Touch(Action::Press, PointOfCell(2));
    // The first move is already on cell 3. If the army were chosen at that moment, it would be the
    // poker, dropped on its own cell, and the board would not change.
    for (const Action action : {Action::Move, Action::Release}) Touch(action, PointOfCell(3));
    EXPECT_EQ(StoredBoard(), (Board{{2, kPoker}, {3, kPan}}));
}

TEST_F(BoardTouchTest, LiftDragAndDropNotifyTheBarracks) {
    using enum TEventType;
    StartInBarracks({{2, kPan}, {3, kPoker}});
    std::vector<TEventType> heard;
    // The event is captured by value, because the loop variable is gone when the callback runs.
    for (const TEventType event : {FormationToBag, FormationDragUI, FormationDragEndUI})
        EventMgr::RegisterEvent(event, Callback<>([&heard, event] { heard.push_back(event); }), "test");

    Touch(Action::Press, PointOfCell(2));
    Touch(Action::Release, PointOfCell(10));
    // A release on another cell gives the two events of a tap, followed by a second lift and end
    // with FormationToBag between them.
    EXPECT_THAT(heard,
                ElementsAre(FormationDragUI, FormationDragEndUI, FormationDragUI, FormationToBag, FormationDragEndUI));
    heard.clear();
    Tap(PointOfCell(3));
    EXPECT_THAT(heard, ElementsAre(FormationDragUI, FormationDragEndUI));
}

TEST_F(BoardTouchTest, ARefusedMergePlaysNoEffect) {
    // Both pairs are equal armies, but neither may merge. The pair at kPan + 199 is refused
    // silently, the pair at kPan + 4 with a toast.
    StartInBarracks({{2, kPan + 199}, {3, kPan + 199}, {4, kPan + 4}, {9, kPan + 4}});
    const Board before = StoredBoard();
    DragArmy(2, 3);
    EXPECT_EQ(Toast(), "");
    DragArmy(4, 9);
    EXPECT_THAT(Toast(), HasSubstr("can merge from level"));
    EXPECT_THAT(TilesShowing(&TerrainItem::comOnceEff), IsEmpty());
    EXPECT_EQ(StoredBoard(), before);
    ExpectAtRest();
}

TEST_F(BoardTouchTest, AfterEveryKindOfDragTheArmyIsOnItsCell) {
    StartInBarracks({{2, kPan}});
    // This is the only army on the board, so the drop on the barracks must leave it on its cell.
    Drag(PointOfCell(2), kOnTheBarracks);
    ExpectAtRest();
    Play(2);

    Carry(PointOfCell(2), PointOfCell(10));
    // A second finger that taps during the drag must not end it, so the highlight stays on cell 2.
    // The loss of focus does end it, and the late release on cell 10 must then move nothing.
    Touch(Action::Press, PointOfCell(4), /*finger=*/1);
    Touch(Action::Release, PointOfCell(4), /*finger=*/1);
    EXPECT_THAT(TilesShowing(&TerrainItem::highlight), ElementsAre(2));
    Input::Post(FocusLoss{});
    Touch(Action::Release, PointOfCell(10));
    ExpectAtRest();

    const Vector2 freeCell = PointOfCell(10);
    Carry(PointOfCell(2), kOnTheBarracks);
    // This event also cancels the drag, so the release on a free cell has no army to drop.
    EventMgr::FireEvent(TEventType::CloseSynTheseTouch);
    Touch(Action::Release, freeCell);
    ExpectAtRest();
    EXPECT_EQ(StoredBoard(), (Board{{2, kPan}}));
}

TEST_F(BoardTouchTest, ATapOnTheNextCellToUnlockShowsItsLevel) {
    StartInBarracks({{2, kPan}});
    // The cell is found by its marker and the level is read from the unlock data, so the test does
    // not depend on either number.
    const int next = TilesShowing(&TerrainItem::nextUnlockObj).at(0);
    Tap(PointOfCell(next));
    EXPECT_EQ(Toast(), Format("This spot opens at level {0}.", board.GetFormtionUnlockData()[next]));
}

TEST_F(BoardTouchTest, OutsideTheBarracksTheBoardIgnoresTouches) {
    Start({.board = {{2, kPan}, {3, kPan}}});
    OpenBattleScreen();
    // In the barracks this drag would merge the two equal armies.
    DragArmy(2, 3);
    EXPECT_EQ(StoredBoard(), (Board{{2, kPan}, {3, kPan}}));
}

}  // namespace
