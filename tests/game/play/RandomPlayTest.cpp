// Plays with random taps and drags on all screens: 20 minutes for each of three seeds.

#include <random>
#include <set>

#include "base/Strings.h"
#include "engine/loop/Application.h"
#include "engine/loop/Time.h"
#include "engine/platform/Input.h"
#include "engine/platform/Screen.h"
#include "engine/ui/pointer/UiHits.h"
#include "foundation/config/rows/CLevelRewardCfg.h"
#include "foundation/config/rows/CShopCfg.h"
#include "game/progress/Victory.h"
#include "game/save/SaveRepair.h"
#include "game/save/SaveText.h"
#include "game/shop/AdvertReward.h"
#include "tests/support/game/GameTest.h"
#include "ui/input/PointerListener.h"
#include "ui/panels/WndMgr.h"
#include "ui/root/UIMgr.h"

namespace {

/// The player's gold, diamonds and armies. An army of level n counts as 2^(n-1) armies of level 1, so that a merge does
/// not change the sum.
struct Fortune {
    // Counts the board and the bag together, so moving an army between them changes nothing.
    static Fortune Of(const cspb::SyncData& record) {
        Fortune fortune{record.GoldResCount, record.DiamondResCount};
        for (const auto& cell : record.Formation) fortune.Add(cell.ArmyId);
        for (const auto& slot : record.FormationBag) fortune.Add(slot.ArmyId);
        return fortune;
    }
    void Add(int armyId) {
        // The thousands of the id are the kind, the rest is the level. Id 2003 adds 2^2 = 4 to
        // kind 2, as much as two armies 2002 with 2 each. The level must be at least 1, or the
        // shift would be negative.
        if (armyId != 0) armiesByKind[armyId / 1000] += int64_t{1} << (armyId % 1000 - 1);
    }
    bool operator==(const Fortune&) const = default;

    int64_t gold = 0;
    int64_t diamonds = 0;
    std::map<int, int64_t> armiesByKind = {};
};

/// The expected fortune after one frame. The other fields of the record show what happened in that frame.
Fortune Expected(const cspb::SyncData& before, const cspb::SyncData& after) {
    Fortune fortune = Fortune::Of(before);
    // The signs differ: this is positive when diamonds fall, goldGained when gold rises. Diamonds
    // that fall without a gain of gold indicate a card draw, and with one a purchase of gold.
    const auto diamondsSpent = before.DiamondResCount - after.DiamondResCount;
    const auto goldGained = after.GoldResCount - before.GoldResCount;
    // Only one branch applies, so a frame may contain only one event that changes the fortune. The
    // reward is that of the level before the change, which is the one just won.
    if (after.CurrentLevel != before.CurrentLevel) {
        const auto reward = Cfg::C::CLevelRewardCfg::I(before.CurrentLevel);
        fortune.gold += reward->Reward();
        fortune.diamonds += reward->RewardGem();
        // The reward army counts only if it found a place, otherwise the record does not contain
        // it.
        if (Game::Data::Victory::Last().isArmyPlaced) fortune.Add(reward->RewardArmy());
    } else if (after.FlashcardCount != before.FlashcardCount || (diamondsSpent > 0 && goldGained == 0)) {
        (after.FlashcardCostType == 0 ? fortune.gold : fortune.diamonds) -=
            after.FlashcardCost * after.Flushcard.size();
        // The cost above is per card, so ten cards at 100 take 1000. The armies on the cards must
        // all turn up on the board or in the bag.
        for (const auto& card : after.Flushcard) fortune.Add(card.ArmyId);
    } else if (diamondsSpent > 0) {
        // The offer is recognised by its price. If none matches, the fortune keeps its old
        // diamonds and the comparison in Audit fails.
        for (const auto& offer : Cfg::C::CShopCfg::RawList()) {
            if (offer->Price() == diamondsSpent)
                fortune = {fortune.gold + offer->Amount(), after.DiamondResCount, fortune.armiesByKind};
        }
    } else if (after.LastWatchAdsTimeStamp != before.LastWatchAdsTimeStamp) {
        fortune.diamonds += Game::Data::AdvertReward::Diamonds();
    } else if (after.FakeWarStartTimeStamp != before.FakeWarStartTimeStamp) {
        // The start time is in milliseconds and the rate is per hour. A start moved by 90,000 ms
        // at a rate of 120 gives 90 * 120 / 3600 = 3 gold.
        fortune.gold +=
            (after.FakeWarStartTimeStamp - before.FakeWarStartTimeStamp) / 1000 * after.FakeWarResEff / 3600;
    }
    // If no branch applied, this is still the old fortune, so an unexplained gain or loss is
    // noticed.
    return fortune;
}

/// The parameter is the random seed.
class RandomPlayTest : public GameTest, public testing::WithParamInterface<uint32_t> {
protected:
    // A small screen, because each message box blurs the screen behind it, which is slow.
    RandomPlayTest() : GameTest(180, 320) {}

    // Gives 0 to count - 1. The count must not be 0.
    int Below(int count) { return static_cast<int>(random_() % count); }
    Vector2 Anywhere() { return {1.0f * Below(Screen::Width()), 1.0f * Below(Screen::Height())}; }

    /// The position of a random control that can be tapped now.
    Vector2 OnSomeControl() {
        std::vector<Vector2> points;
        for (const auto& control : Qelt::UIMgr::UIRoot()->GetComponentsBelow<Qelt::PointerListener>(Among::Active)) {
            const std::optional<Vector2> point = UiHits::ScreenPointOf(control->Owner());
            const Ref<SceneObject> front = point ? UiHits::FrontMost(*point).object : nullptr;
            // A control counts only if the frontmost object at its point belongs to it, so
            // controls behind a message box are left out.
            if (front && front->IsWithin(control->Owner())) points.push_back(*point);
        }
        return points.empty() ? Anywhere() : points[Below(points.size())];
    }

    // Makes one random move that suits the current screen. The ranges of choice are tested in
    // order: in the barracks the values below 60 are drags, and during a battle those below 80
    // only let time pass. The values from 80 up mean the same on all screens.
    void DoSomething() {
        for (const std::string& name : UI::WndMgr::Stack()) {
            if (const auto panel = UI::WndMgr::Get(name); panel && panel->IsShow()) panelsSeen.insert(name);
        }
        const int choice = Below(100);
        const bool inBarracks = Shows("UILevel/Root/BarracksInfo");
        // Gives the cells 1 to 5, 8 to 12 and 15 to 19, which are the inner five columns of the
        // first three rows of seven.
        const auto onSomeArmy = [&] { return PointOfCell(Below(3) * 7 + 1 + Below(5)); };
        if (inBarracks && choice < 60)
            return Drag(choice < 40 ? onSomeArmy() : OnSomeControl(), Below(4) ? onSomeArmy() : Anywhere());
        if (Shows("UILevel/Root/BattleIn") && choice < 80) return Play(2);
        if (choice < 80) return Tap(OnSomeControl());
        if (choice < 88) return Tap(Anywhere());
        if (choice < 95) return Drag(Anywhere(), Anywhere());
        if (choice < 97) return UseThreeFingers();
        // Interrupts a drag as a phone call would: the focus is lost, the program pauses and
        // resumes, and only then is the finger lifted.
        Carry(onSomeArmy(), Anywhere());
        Input::Post(FocusLoss{});
        for (const bool isAway : {true, false}) {
            Application::SetPaused(isAway);
            Play(1);
        }
        Touch(PointerInput::Action::Release, Anywhere());
    }

    void UseThreeFingers() {
        using enum PointerInput::Action;
        // Holds the fingers that are on the screen, so that the sequence stays possible: a lifted
        // finger can only press, and one that is down moves three times out of four or else lifts.
        std::set<int> down;
        for (int step = 0; step < 24; ++step) {
            const int finger = Below(3);
            const PointerInput::Action action = !down.contains(finger) ? Press : Below(4) ? Move : Release;
            Touch(action, Below(2) ? OnSomeControl() : Anywhere(), finger);
            if (action == Press) down.insert(finger);
            if (action == Release) down.erase(finger);
        }
        // A finger left down would disturb the touches of the next move.
        for (const int finger : down) Touch(Release, Anywhere(), finger);
    }

    /// Taps the controls that lead back until the home screen is reached.
    bool FindsHome() {
        // Taps at most one control per check and then lets the game react, because a tap can open
        // or close a panel. The first name in the list that can be tapped wins. Home is reached
        // when nothing covers the battle button, and after 20 seconds the search fails.
        return PlayUntil(
            [&] {
                if (IsWithinReach("UIMainView/Root/Middle/Battle")) return true;
                for (const char* way : {"BtnOK", "Close", "BtnClose", "Back", "Quit", "Pause", "Return", "Buttom/Home",
                                        "UISettlement/Root/Button", "TutorDialogue/BG"}) {
                    if (TapIfWithinReach(way)) break;
                }
                return false;
            },
            20);
    }

    /// Checks the stored record, which is all that remains if the program is killed.
    void Audit() {
        // This runs after each frame, so the stored text is read only when the record in memory
        // has changed.
        if (*game.ServerData().GetSyncData() == audited) return;
        const cspb::SyncData stored = StoredRecord();
        EXPECT_TRUE(Fortune::Of(stored) == Expected(audited, stored)) << Game::Data::SaveText::Write(audited) << '\n'
                                                                      << Game::Data::SaveText::Write(stored);
        // Must come after the comparison above, which needs the previous record. The next line
        // then checks that the stored fortune is also the one in memory.
        audited = *game.ServerData().GetSyncData();
        EXPECT_TRUE(Fortune::Of(stored) == Fortune::Of(audited));
        // RepairRecord gets a copy. It must find nothing to repair, as if the program started
        // again from this record.
        cspb::SyncData atNextStart = stored;
        EXPECT_THAT(Game::Data::RepairRecord(atNextStart), testing::IsEmpty());
        EXPECT_GE(stored.GoldResCount, 0);
        EXPECT_GE(stored.DiamondResCount, 0);
    }

    cspb::SyncData audited;
    std::set<std::string> panelsSeen;

private:
    bool TapIfWithinReach(const std::string& name) {
        for (const auto& control : Qelt::UIMgr::UIRoot()->GetComponentsBelow<Qelt::PointerListener>(Among::Active)) {
            // Instantiated panels have "(Clone)" in their path, which the names in FindsHome omit.
            // The calls below still need the real path.
            const std::string path = Strings::ReplaceAll(control->Owner().Path(), "(Clone)", "");
            // The slash makes the whole name match, so "Close" does not find "BtnClose".
            if (!path.ends_with("/" + name) || !IsWithinReach(control->Owner().Path())) continue;
            Tap(PointOf(control->Owner().Path()));
            return true;
        }
        return false;
    }

    std::mt19937 random_{GetParam()};
};

// Audits the record after each frame of the random play, and every second minute requires a way
// back to the home screen. A failed audit ends the play after the current minute.
TEST_P(RandomPlayTest, LosesNothingAndAlwaysReachesTheHomeScreen) {
    Start({.level = 3,
           .gold = 4000,
           .diamonds = 900,
           .board = {{2, kPan + 2}, {3, kBuckler + 2}, {4, kPoker + 2}},
           .tutorialStep = 0});
    // Set before the first audit, which would otherwise compare the start of the game with an
    // empty record.
    audited = StoredRecord();
    afterEachFrame = [&] { Audit(); };
    // Long frames keep the test short: a minute of play takes about 600 of them.
    frameSeconds = 0.1;

    for (int minute = 1; minute <= 20 && !HasFailure(); ++minute) {
        for (const Stopwatch played; played.Seconds() < 60;) {
            DoSomething();
            Play(0.1 * Below(8));
        }
        if (minute % 2 == 0) {
            ASSERT_TRUE(FindsHome()) << "in minute " << minute;
            // A panel that slows or stops the time must have restored it by now.
            ASSERT_EQ(Time::Scale(), 1);
        }
        ASSERT_THAT(log.Errors(), testing::IsEmpty());
    }
    // Proves that the play got around. Without this, a run stuck on one screen would pass, because
    // nothing could be lost there.
    EXPECT_THAT(panelsSeen, testing::IsSupersetOf({"UILevel", "UIShop", "UIHero", "UILotteryPop"}));
    EXPECT_GE(panelsSeen.size(), 9);
}

INSTANTIATE_TEST_SUITE_P(Seeds, RandomPlayTest, testing::Values(1, 2, 3));

}  // namespace
