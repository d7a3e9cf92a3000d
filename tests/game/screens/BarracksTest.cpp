// Drags cards between the barracks and the board.

#include <set>

#include "battle/animation/AutoAnimator.h"
#include "battle/units/TActor.h"
#include "engine/platform/Input.h"
#include "engine/scene/Scenes.h"
#include "tests/game/screens/ScreenTest.h"

namespace {

using testing::ElementsAre;
using testing::UnorderedElementsAre;

// Plays the barracks with simulated touches and compares the stored board and bag with what the
// screen shows. OpenWith sets up kPan in cell 2, kBuckler in cell 3 and the given bag; the card
// helpers then split a drag into lifting, moving and releasing, so that a test can look at the
// state in between. Cards are addressed by their position in the row, so after a card has left the
// bag the same path can mean another army.
class BarracksTest : public ScreenTest {
protected:
    void OpenWith(std::vector<int> bag) {
        Start({.level = 5, .board = {{2, kPan}, {3, kBuckler}}, .bag = std::move(bag)});
        OpenBarracks();
    }
    static std::string Card(int position) { return Format("ScrollView/Viewport/Content/{0}", position); }
    /// Drags the card up out of the row first: a horizontal drag would scroll the row.
    void CarryCard(int position, Vector2 to) {
        const Vector2 card = PointOf(Card(position));
        Carry(card, card + Vector2{0, 60});
        // The second move ends one unit above the target, so it is not a repeat of the first.
        // DragCard then releases at the exact target.
        for (int step = 0; step < 2; ++step) Touch(PointerInput::Action::Move, to + Vector2{0, 1.0f * step});
    }
    void DragCard(int position, Vector2 to) {
        CarryCard(position, to);
        Touch(PointerInput::Action::Release, to);
    }
    static int SoldiersInView() {
        // An animator counts only if its object and all parents are active, so soldiers hidden
        // through a parent are left out.
        return std::ranges::count_if(Scenes::RunningComponents(), [](const Ref<Component>& component) {
            return component.As<AutoAnimator>() && component->Owner().ActiveInHierarchy();
        });
    }
    // Counts 0 also while an army is carried over the board, because there it is shown as soldiers
    // and not as a card.
    static int CarriedCards() { return CountBelow("BarracksInfo/CloneIcon"); }
};

TEST_F(BarracksTest, ADroppedCardIsPlacedMergedOrSwapped) {
    OpenWith({kPoker, kPan, kPoker + 1});
    EXPECT_EQ(TextAt("FormationTitle"), "<color=#00ff00ff>3</color>/100");
    // Card 0 is kPoker, and kPoker + 1 is no twin for it. Card 1 is kPan, which matches the army
    // in cell 2.
    EXPECT_FALSE(Shows(Card(0) + "/MergeUp"));
    EXPECT_TRUE(Shows(Card(1) + "/MergeUp"));

    // Each drop removes the first card, so position 0 is kPoker, then kPan, then kPoker + 1. The
    // first fills the empty cell 4, the second merges into kPan + 1, and the third sends kBuckler
    // back to the bag.
    DragCard(0, PointOfCell(4));
    DragCard(0, PointOfCell(2));
    DragCard(0, PointOfCell(3));
    EXPECT_EQ(StoredBoard(), (std::map<int, int>{{2, kPan + 1}, {3, kPoker + 1}, {4, kPoker}}));
    EXPECT_THAT(StoredBag(), ElementsAre(kBuckler));
    EXPECT_EQ(SpriteAt(Card(0) + "/Face/Head"), "buckler_plain");
    EXPECT_EQ(HiddenArmies(), 0);
}

TEST_F(BarracksTest, SoldiersAreSmallerOnlyInTheViewFromAbove) {
    // The set keeps each scale once, so a matcher with a single element also proves that all
    // soldiers have the same size.
    const auto sizes = [this] {
        std::set<float> found;
        for (const auto& army : board.GetFormation()) {
            for (const auto& soldier : army->GetMatrixActors()) found.insert(soldier->LoadComp().go->LocalScale().x);
        }
        return found;
    };
    OpenWith({kPoker, kPan});
    DragCard(0, PointOfCell(4));
    DragCard(0, PointOfCell(2));
    EXPECT_THAT(sizes(), ElementsAre(testing::Lt(1)));
    Tap("BarracksInfo/Close");
    EXPECT_THAT(sizes(), ElementsAre(1));
}

TEST_F(BarracksTest, ADraggedArmyIsVisibleWithoutAnotherMove) {
    OpenWith({kPoker});
    const Vector2 card = PointOf(Card(0));
    Carry(card, card + Vector2{0, 60});
    const int soldiers = SoldiersInView();
    // CarryCard is not used here because it sends two moves, and the soldiers must appear after a
    // single one.
    Touch(PointerInput::Action::Move, PointOfCell(4));
    RunFrame();
    EXPECT_GT(SoldiersInView(), soldiers);
}

TEST_F(BarracksTest, AMissedOrCancelledDropChangesNothing) {
    OpenWith({kPoker});
    const auto before = StoredBoard();
    const int soldiers = Find("SelfSpriteRoot")->ChildCount();
    // Every miss must leave the card at position 0, where the next drag picks it up again.
    for (const Vector2 place : {PointOfCell(48), Vector2{360, 1200}, PointOf("BtnMergeAll")}) DragCard(0, place);

    CarryCard(0, PointOf("BtnMergeAll"));
    EXPECT_EQ(CarriedCards(), 1);
    Touch(PointerInput::Action::Move, PointOfCell(4));
    EXPECT_EQ(CarriedCards(), 0);
    // The second finger closes the barracks while the first still holds the army. The release that
    // follows is over the empty cell 4, where a live drag would place it.
    for (const auto action : {PointerInput::Action::Press, PointerInput::Action::Release})
        Touch(action, PointOf("BarracksInfo/Close"), /*finger=*/1);
    Touch(PointerInput::Action::Release, PointOfCell(4));

    Tap("Battle/Barracks");
    EXPECT_EQ(Find("BarracksInfo/CloneIcon")->ChildCount(), 0);
    EXPECT_EQ(Find("SelfSpriteRoot")->ChildCount(), soldiers);
    EXPECT_EQ(StoredBoard(), before);
    EXPECT_THAT(StoredBag(), ElementsAre(kPoker));
}

TEST_F(BarracksTest, MergingADraggedCardCancelsItsDrag) {
    // Taps with finger 1 so that finger 0 keeps its card. A failed ASSERT_TRUE leaves only this
    // lambda, not the whole test.
    const auto tapWithAnother = [this](std::string_view path) {
        ASSERT_TRUE(PlayUntil([path] { return IsWithinReach(path); }));
        Play(0.5);
        const Vector2 point = PointOf(path);
        for (const auto action : {PointerInput::Action::Press, PointerInput::Action::Release})
            Touch(action, point, /*finger=*/1);
    };
    OpenWith({kPoker, kPoker});
    CarryCard(1, PointOf(Card(0)));
    tapWithAnother("BtnMergeAll");
    // The first tap only opens the question, so the drag goes on. Agreeing merges both kPoker
    // cards, including the carried one, and the later release must place nothing.
    EXPECT_EQ(CarriedCards(), 1);
    tapWithAnother("UIMsgBox/Root/Button");
    Play(0.5);
    EXPECT_EQ(CarriedCards(), 0);
    Touch(PointerInput::Action::Release, PointOfCell(4));
    EXPECT_EQ(StoredBoard(), (std::map<int, int>{{2, kPan}, {3, kBuckler}}));
    EXPECT_THAT(StoredBag(), ElementsAre(kPoker + 1));
}

TEST_F(BarracksTest, ADraggedCardThatIsScrolledAwayReturnsToTheBag) {
    OpenWith(std::vector(12, kPoker));
    CarryCard(0, PointOf(Card(1)));
    const Vector2 row = PointOf(Card(3));
    Touch(PointerInput::Action::Press, row, /*finger=*/1);
    // Seven moves take the second finger 350 units to the left, which scrolls the first card out
    // of view while finger 0 still holds it.
    for (int step = 1; step < 8; ++step)
        Touch(PointerInput::Action::Move, row - Vector2{50.0f * step, 0}, /*finger=*/1);
    EXPECT_FALSE(Shows(Card(0)));
    EXPECT_EQ(CarriedCards(), 0);
}

TEST_F(BarracksTest, WheelAndHorizontalDragScrollTheRowWithoutLiftingACard) {
    OpenWith(std::vector(12, kPoker));
    const Vector2 atFirst = PointOf(Card(3));
    // The wheel event contains only a delta, so the pointer has to be over the row before it is
    // posted.
    Touch(PointerInput::Action::Move, atFirst);
    Input::Post(WheelInput{{0, -1}});
    Play(0.5);
    const Vector2 third = PointOf(Card(3));
    EXPECT_LT(third.x, atFirst.x - 20);

    Carry(third, third - Vector2{200, 0});
    EXPECT_EQ(CarriedCards(), 0);
    EXPECT_LT(PointOf(Card(3)).x, third.x - 100);
}

TEST_F(BarracksTest, ADraggedArmyHasABadgeOverTheBoardAndIsACardOverTheDrawer) {
    OpenWith({});
    EXPECT_TRUE(Shows("BarracksInfo/Empty"));
    // Takes the kBuckler army from cell 3. Over the board it keeps its soldiers and gets a badge
    // about 80 units above the pointer.
    Carry(PointOfCell(3), PointOfCell(17));
    EXPECT_EQ(TextAt("UILevel/Root/LevelIcon/Text"), "1");
    EXPECT_NEAR(PointOf("UILevel/Root/LevelIcon").y, PointOfCell(17).y + 80, 2);

    const Vector2 drawer{400, 120};
    Touch(PointerInput::Action::Move, drawer);
    EXPECT_FALSE(Shows("UILevel/Root/LevelIcon"));
    EXPECT_EQ(CarriedCards(), 1);
    EXPECT_LT(Distance(PointOf("CloneIcon/Card(Clone)/Face"), drawer), 20);
    // While the army is shown as a card, its soldiers are hidden but not yet removed from the
    // board.
    EXPECT_EQ(HiddenArmies(), 1);

    Touch(PointerInput::Action::Release, drawer);
    EXPECT_EQ(CarriedCards(), 0);
    EXPECT_EQ(SpriteAt(Card(0) + "/Face/Head"), "buckler_plain");
    EXPECT_FALSE(Shows("BarracksInfo/Empty"));
}

TEST_F(BarracksTest, MergeAllNeedsAConfirmationHighlightsNewCardsAndIgnoresTheBoard) {
    OpenWith({kPoker, kPan, kPoker});
    Tap("BtnMergeAll");
    EXPECT_EQ(BoxText(), "Merge all the twins in your barracks?");
    Agree();
    EXPECT_THAT(StoredBag(), UnorderedElementsAre(kPoker + 1, kPan));
    // The order of the bag after merging is left open, so the position of the new card is derived:
    // if kPan comes first, the new card is at 1, otherwise at 0.
    const int merged = StoredBag().front() == kPan ? 1 : 0;
    EXPECT_TRUE(Shows(Card(merged) + "/Eff/eff_1"));
    EXPECT_FALSE(Shows(Card(1 - merged) + "/Eff/eff_1"));
    Play(2);
    EXPECT_FALSE(Shows("Eff/eff_1"));

    // Now the bag holds kPoker + 1 and kPan. The twin of kPan stands on the board and does not
    // count, so a toast replaces the question.
    Tap("BtnMergeAll");
    EXPECT_EQ(Toast(), "Nobody here can merge yet.");
    EXPECT_FALSE(Shows("UIMsgBox"));
}

}  // namespace
