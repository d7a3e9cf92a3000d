/*
 * Runs logins in which the device has no local record of the character: on a new device, or when a
 * second character follows the first in the same program. The tests prepare a record that the
 * server stores when the character is created, withhold or spoil an answer, and check that the
 * stage waits and offers a message box before it starts a game. The last test checks that no
 * progress of the first character reaches the second.
 */
#include "app/stages/GSDemoFTE.h"
#include "battle/fight/FightManager.h"
#include "battle/levels/GameLevelMgr.h"
#include "engine/scene/Scenes.h"
#include "foundation/storage/GamePlayerPrefs.h"
#include "game/idle/FakeWarManage.h"
#include "game/save/GameData.h"
#include "game/save/SaveText.h"
#include "game/shop/Purchases.h"
#include "net/link/GameClock.h"
#include "protocol/messages/HeartBeat.h"
#include "tests/support/game/SavedGame.h"
#include "tests/support/game_server/LoginScripts.h"
#include "tests/support/game_server/LoginTest.h"
#include "ui/panels/WndMgr.h"

using Game::Sprite::FakeWar::FakeWarManage;
using Game::Sprite::Fight::FightManager;

namespace {

class SecondLoginTest : public LoginTest {
protected:
    /// Stores this record on the server for the next character, when that character is created.
    void NextCharacterHas(const std::string& record) {
        // The handler runs after this call has returned, so it keeps a copy of the record. It
        // stores the record before it answers, so that the first read after the login already
        // finds it.
        server->On<cspb::CharacterCreateReq>([record](GameSession& client, auto& request) {
            const cspb::LoginAck ack = AccountBook::I().Create(request);
            AccountBook::I().SetRecord(client.playerID = ack.playerID, record);
            client.Send(ack);
        });
    }
    void NextCharacterHas(const SavedGame& saved) { NextCharacterHas(Game::Data::SaveText::Write(saved.Record())); }

    // The caller must have withheld or spoiled an answer before. No army may exist after 5
    // seconds, and after 12 the box is open. The normal answers are restored before the box is
    // answered, because the retry would otherwise fail in the same way.
    void ExpectTheStageToWaitAndThenOfferTheBox() {
        Start();
        ASSERT_TRUE(RunUntil([] { return Current<GSDemoFTE>() && Scenes::Find("Battlefield"); }));
        Pass(5);
        EXPECT_EQ(GameLevelMgr::I().playerArmy, nullptr);
        Pass(7);
        AddLoginScripts(*server);
        EXPECT_EQ(AnswerBox(), DisconnectText());
        ASSERT_TRUE(Reaches<GSDemoGamePlay>());
    }

    Game::Data::GameData& game = Game::Data::GameData::I();
};

TEST_F(SecondLoginTest, ANewDeviceCreatesNoArmiesBeforeTheServersRecordArrives) {
    NextCharacterHas({.level = 12, .board = {{9, kPoker}}});
    server->Ignore<cspb::SyncDataReq>();
    ExpectTheStageToWaitAndThenOfferTheBox();
    EXPECT_EQ(game.LevelData().CurrGameLevel(), 12);
    EXPECT_EQ(game.FormationData().GetMatrixByPosId(9)->armyId, kPoker);
}

TEST_F(SecondLoginTest, ANewDeviceRequestsAnUnreadableServerRecordAgain) {
    NextCharacterHas({.level = 12, .board = {{9, kPoker}}});
    server->Answer<cspb::SyncDataReq>(cspb::SyncDataAck{.data = "<html>"});
    ExpectTheStageToWaitAndThenOfferTheBox();
    EXPECT_EQ(game.LevelData().CurrGameLevel(), 12);
}

TEST_F(SecondLoginTest, TheIdleRewardDoesNotStartBeforeTheServerTimeIsKnown) {
    server->Ignore<cspb::HeartBeatReq>();
    ExpectTheStageToWaitAndThenOfferTheBox();
    EXPECT_NEAR(StoredRecord().FakeWarStartTimeStamp, GameClock::Now(), 60'000);
}

TEST_F(SecondLoginTest, ANewGameStartsAfterTwoUnreadableServerRecords) {
    NextCharacterHas("<html>");
    Start();
    for (int failures = 0; failures < 2; ++failures) {
        ASSERT_TRUE(RunUntil([&] {
            // The count must exceed the failures already handled: one message in the first pass,
            // two in the second. Otherwise the old message would satisfy the second pass.
            const bool isAnswered = log.Count("The server's save record is unreadable") > failures;
            return isAnswered && Current<GSDemoFTE>() && Scenes::Find("Battlefield");
        }));
        Pass(12);
        AnswerBox();
    }
    ASSERT_TRUE(Reaches<GSDemoGamePlay>());
    EXPECT_EQ(GamePlayerPrefs::GetString("Game_Server_Data_Unreadable"), "<html>");
    EXPECT_EQ(game.FormationData().GetFormationCount(), 3);
}

TEST_F(SecondLoginTest, ASecondCharacterGetsNoProgressOfTheFirst) {
    NextCharacterHas({.level = 30, .gold = 9000, .diamonds = 70, .board = {{9, 112003}}, .bag = {kPan}, .draws = 3});
    ASSERT_TRUE(StartAndPlay());
    Pass(30);
    ASSERT_TRUE(Game::Data::Purchases::Buy(Game::Data::Purchases::Pack::Gold));
    const cspb::SyncData first = StoredRecord();
    const auto* guards = FakeWarManage::I().fakeWarSelf.get();
    // Leaves the main view hidden and the armies with targets, so that the second login has
    // something to show again and to stop.
    UI::WndMgr::Hide("UIMainView");
    FightManager::I().PlayerArmyFindTarget();
    FightManager::I().EnemyArmyFindTarget();

    server->On<cspb::AuthReq>([](GameSession& client, auto&) { client.Send(AccountBook::I().Authenticate({})); });
    NextCharacterHas({.level = 2, .gold = 5, .board = {{3, kPoker}}});
    ASSERT_TRUE(StartAndPlay());
    Pass(1);
    // Saving the formation and adding 1 to both currencies would expose leftovers of the first
    // character. The expected values build on the second record: 5 + 1 gold and 0 + 1 diamonds,
    // not 9000 and 70.
    game.FormationData().SaveFormation();
    game.CurrencyData().OnSyncCurrencyData(1, 1);

    const cspb::SyncData second = StoredRecord();
    EXPECT_EQ(second.GoldResCount, 6);
    EXPECT_EQ(second.DiamondResCount, 1);
    EXPECT_EQ(second.FakeWarResCount, 0);
    EXPECT_GT(second.FakeWarStartTimeStamp, first.FakeWarStartTimeStamp);
    EXPECT_EQ(StoredBoard(), (std::map<int, int>{{3, kPoker}}));
    EXPECT_THAT(StoredBag(), testing::IsEmpty());
    EXPECT_EQ(game.LevelData().CurrGameLevel(), 2);
    EXPECT_EQ(game.HeroData().GoldNumCha, 0);
    EXPECT_EQ(game.HeroData().SortSolidersByFour().hasCount, 1);
    EXPECT_FALSE(FightManager::I().IsRunning());
    EXPECT_TRUE(UI::WndMgr::Get("UIMainView")->IsShow());
    EXPECT_EQ(FakeWarManage::I().fakeWarSelf.get(), guards);
    EXPECT_THAT(log.Errors(), testing::IsEmpty());
}

}  // namespace
