// The collection of soldiers, and the details of one soldier.

#include "engine/ui/graphics/Text.h"
#include "engine/ui/pointer/UiHits.h"
#include "foundation/config/rows/CArmyCfg.h"
#include "tests/game/screens/ScreenTest.h"
#include "ui/tools/UITools.h"

namespace {

class CollectionTest : public ScreenTest {
protected:
    // The save holds three kinds: Pan and Buckler on the board, and a Poker in the bag. Its id is
    // kPoker + 1, the row of level 2, so a kind counts as owned even if its level 1 is not there.
    // The tests below rely on Twang and Bonk being missing.
    void Open() {
        Start({.level = 3, .board = {{2, kPan}, {3, kBuckler}}, .bag = {kPoker + 1}});
        Tap("Buttom/Heros");
        Play(0.5);
    }
    /// Null if the list does not show this card.
    static Ref<SceneObject> CardOf(std::string_view name) {
        for (const Ref<Text>& label : Find("Viewport/Content")->GetComponentsBelow<Text>(Among::Active)) {
            // The label with the name sits two levels below the root of its card, hence the path.
            // Since the search covers active labels, a card that is folded away gives null just
            // like one that does not exist.
            if (label->GetText() == name) return label->Owner().Find("../..");
        }
        return nullptr;
    }
    // Needs a listed card, because the result of CardOf is dereferenced.
    static Vector2 PointOfCard(std::string_view name) { return UiHits::ScreenPointOf(*CardOf(name)).value(); }
    // A missing kind is recognised by the material set on its picture; the picture of an owned
    // kind has none.
    static bool IsFaded(std::string_view name) {
        return static_cast<bool>(CardOf(name)->Find("Window/Image")->GetComponent<Image>()->ExplicitMaterial());
    }
};

TEST_F(CollectionTest, OwnedKindsComeFirstIncludingNewOnes) {
    Open();
    const size_t kinds = game.HeroData().soliderTypeDic.Size();
    EXPECT_EQ(TextAt("TabHighLight/Text"), Format("3/{0}", kinds));
    EXPECT_FALSE(IsFaded("Poker"));
    EXPECT_TRUE(IsFaded("Twang"));
    // Screen y grows upwards, so the smaller y means that the missing kind stands below the owned
    // one.
    EXPECT_LT(PointOfCard("Twang").y, PointOfCard("Poker").y);

    // Changes the data while the list is open. The list is then left and entered again, and must
    // count 4 instead of 3 kinds.
    game.HeroData().UpdateSoliderOwer(104001, true);
    Tap("Buttom/Home");
    Tap("Buttom/Heros");
    RunFrame();
    EXPECT_EQ(TextAt("TabHighLight/Text"), Format("4/{0}", kinds));
    EXPECT_FALSE(IsFaded("Twang"));
    Tap(PointOfCard("Twang"));
    EXPECT_EQ(TextAt("UISoldierInfo/Root/Title/Text"), "Twang");
    EXPECT_EQ(Toast(), "");
}

TEST_F(CollectionTest, ATapOnATitleHidesItsCards) {
    Open();
    EXPECT_EQ(CountBelow("Content/Header(Clone)", "Closed"), 0);
    Tap("Content/Header(Clone)");
    EXPECT_EQ(CardOf("Pan"), nullptr);
    EXPECT_EQ(CountBelow("Content/Header(Clone)", "Closed"), 1);
    EXPECT_EQ(CountBelow("Content/Header(Clone)", "Open"), 0);
}

TEST_F(CollectionTest, ATapOnAMissingKindShowsHowToGetItAndADragDoesNothing) {
    Open();
    Tap(PointOfCard("Twang"));
    EXPECT_EQ(Toast(), "Comes out of packs");
    Play(1.1);
    Tap(PointOfCard("Bonk"));
    EXPECT_EQ(Toast(), Format("Joins the packs at level {0}.", Cfg::C::CArmyCfg::I(106001)->RndStage()));
    Play(1.1);

    Drag(PointOfCard("Pan"), PointOfCard("Pan") + Vector2{0, 40});
    EXPECT_FALSE(Shows("UISoldierInfo"));
}

TEST_F(CollectionTest, TheWindowPagesThroughTheLevelsAndStopsAtBothEnds) {
    Open();
    Tap(PointOfCard("Poker"));
    Play(0.5);
    EXPECT_TRUE(Shows("PortraitImg/blue"));
    EXPECT_EQ(ColorAt("Panel/Left"), UITools::GameColor::Grey);
    // Already at level 1, so this tap must change nothing: the following tap on the right arrow
    // has to end at level 2.
    Tap(PointOf("Panel/Left"));
    Tap("Panel/Right");
    EXPECT_EQ(TextAt("Panel/Head/Text"), "Lv.2");
    const Vector2 picture = Find("Panel/Head")->GetComponent<Image>()->GetSprite()->Size();
    EXPECT_GT(picture.y, picture.x) << "the picture must show the whole soldier";
    EXPECT_EQ(TextAt("Attr/Hp/Count"), std::to_string(Cfg::C::CArmyCfg::I(kPoker + 1)->MaxHp()));

    // From level 2 it takes 198 taps to reach level 200; the other 7 must have no effect.
    for (int tap = 0; tap < 205; ++tap) Tap(PointOf("Panel/Right"));
    EXPECT_EQ(TextAt("Panel/Head/Text"), "Lv.200");
    EXPECT_EQ(ColorAt("Panel/Right"), UITools::GameColor::Grey);

    Tap("UISoldierInfo/Root/Close");
    // A newly opened soldier starts at level 1 again, although the window was closed at level 200.
    Tap(PointOfCard("Pan"));
    EXPECT_EQ(TextAt("Panel/Head/Text"), "Lv.1");
    EXPECT_EQ(CountBelow("Panel/PortraitImg"), 2);
}

}  // namespace
