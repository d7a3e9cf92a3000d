/*
 * Checks how the local save record and the server's record of a character are reconciled at login,
 * on reconnection, by the timer and on leaving. A login first reads the server's record. The
 * record with more progress wins, and at equal progress the device's record wins only if it has
 * unsent changes. The tests put a record into AccountBook or deliver an answer by hand, settle the
 * link, and then compare up to three places: the object behind save, the text in GamePlayerPrefs
 * and the record on the server.
 */
#include <thread>

#include "app/stages/GSDemoFTE.h"
#include "app/stages/GSDemoOfflinePlay.h"
#include "core/MainConfig.h"
#include "core/localization/LocalizationMgr.h"
#include "foundation/config/rows/CConfigCfg.h"
#include "foundation/storage/GamePlayerPrefs.h"
#include "game/save/GameData.h"
#include "game/save/LocalCopy.h"
#include "game/save/Progress.h"
#include "game/save/SaveText.h"
#include "game/screens/home/UIMainView.h"
#include "game/screens/level/UILevel.h"
#include "net/events/EventMgr.h"
#include "net/link/GameClock.h"
#include "net/link/MessageMgr.h"
#include "tests/support/game/SavedGame.h"
#include "tests/support/game_server/LoginScripts.h"
#include "tests/support/game_server/LoginTest.h"
#include "ui/notices/UIMsgBoxs.h"
#include "ui/panels/WndMgr.h"
#include "ui/tools/UITools.h"

using namespace cspb;
using namespace Game::Data;
using namespace UI;
using Qelt::Localization::LocalizationMgr;
using testing::ElementsAre;

namespace {

constexpr int kGold = 0;

class ServerGameDataTest : public LoginTest {
protected:
    static int StartGold() { return Cfg::C::CConfigCfg::I(Cfg::G::CConfigCfg::kStartGoldRow)->K1(); }
    static std::string Stored() { return GamePlayerPrefs::GetString("Game_Server_Data"); }
    static std::string WithGold(int32_t gold) { return SaveText::Write({.GoldResCount = gold}); }
    // Read has two levels: the outer one is empty for a refused text, the inner one for a text
    // without a record, such as "{}". In the latter case value() throws, so callers need a text
    // that holds a record.
    static int32_t GoldIn(const std::string& text) { return SaveText::Read(text)->value().GoldResCount; }
    static std::string OnServer() { return AccountBook::I().RecordOf(kFirstPlayer); }

    /// Waits for two round trips, because the answer to a read may lead to a push.
    bool Settle() { return LoginTest::Settle() && LoginTest::Settle(); }
    bool LogIn() { return StartAndPlay() && Settle(); }

    /// Stores this record on the server for the next character, when that character is created.
    void PrepareServerRecord(const std::string& record) {
        server->On<CharacterCreateReq>([record](GameSession& client, auto& request) {
            const LoginAck ack = AccountBook::I().Create(request);
            AccountBook::I().SetRecord(client.playerID = ack.playerID, record);
            client.Send(ack);
        });
    }

    // Needs settings without a local record, since Init must begin a new game with the start gold.
    // The network is enabled again at the end, so that a following LogIn contacts the server.
    void PlayWithoutNetwork(int32_t gold) {
        MainConfig::I->isNoNet = true;
        save.Init();
        EXPECT_EQ(save.GetGoldResCount(), StartGold());
        save.UpdateData(kGold, gold);
        MainConfig::I->isNoNet = false;
    }

    // Lists the requests in the order of their arrival, true for a read and false for a push.
    std::vector<bool> RequestsAreReads() const {
        std::vector<bool> reads;
        for (const SyncDataReq& request : server->Received<SyncDataReq>()) reads.push_back(request.isRead);
        return reads;
    }

    /// The text of the message box. Empty while the box is closed.
    static std::string NoticeText() {
        const Ref<UIMsgBoxs> box = WndMgr::Get<UIMsgBoxs>();
        return box && box->IsShow() ? dynamic_cast<UIMsgBoxsData&>(*box->InitData).content : "";
    }

    ServerGameData& save = GameData::I().ServerData();
};

TEST(SaveTextTest, WritesEveryFieldInOrderAndReadsLeniently) {
    const SyncData record{.GoldResCount = 5, .FakeWarStartTimeStamp = 1'767'225'600'000, .Formation = {{3, 102001}}};
    const std::string text =
        R"({"GoldResCount":5,"DiamondResCount":0,"CurrentLevel":0,"FakeWarResCount":0,"FakeWarResEff":0,)"
        R"("FakeWarStartTimeStamp":1767225600000,"Formation":[{"PosId":3,"ArmyId":102001}],"FormationBag":[],)"
        R"("FlashcardCount":0,"FlashcardCost":0,"FlashcardCostType":0,"Flushcard":[],"LastWatchAdsTimeStamp":0,)"
        R"("WatchAdsCount":0,"CurTutorialStep":0})";
    EXPECT_EQ(SaveText::Write(record), text);
    EXPECT_EQ(*SaveText::Read(text), record);
    EXPECT_EQ(*SaveText::Read(R"({"Later":[1],"CurrentLevel":4})"), SyncData{.CurrentLevel = 4});
    // A record in which every field has its default counts as no record, just like an empty text.
    for (const std::string& none : {std::string(), std::string("{}"), SaveText::Write({})}) {
        EXPECT_EQ(*SaveText::Read(none), std::nullopt) << none;
    }
    // "null", "[]" and "7" are valid JSON but not objects, and 3000000000 is above 2147483647, the
    // largest value of the 32-bit field.
    for (const char* bad : {"{", "null", "[]", "7", R"({"GoldResCount":"x"})", R"({"GoldResCount":3000000000})"}) {
        EXPECT_FALSE(SaveText::Read(bad)) << bad;
    }
}

TEST_F(ServerGameDataTest, ANewPlayerKeepsTheStartGoldAfterARepeatedAnswer) {
    ASSERT_TRUE(LogIn());
    // One read and no push: the login alone does not send the new game's record to the server.
    EXPECT_THAT(server->Received<SyncDataReq>(), ElementsAre(SyncDataReq{.isRead = true, .data = "{}"}));
    MessageMgr::Notify(SyncDataAck{.data = "{}"});
    EXPECT_GT(StartGold(), 0);
    EXPECT_EQ(GoldIn(Stored()), StartGold());
}

TEST_F(ServerGameDataTest, ANewDeviceReadsAgainInsteadOfPushingAnEmptyRecord) {
    PrepareServerRecord(WithGold(900));
    server->Ignore<SyncDataReq>();
    Start();
    ASSERT_TRUE(ServerGets<SyncDataReq>());
    // Until the server's record has arrived there is nothing to change, so this call has no
    // effect. Otherwise a push of 1 gold could overwrite the 900 on the server.
    save.UpdateData(kGold, 1);
    EXPECT_FALSE(save.GetSyncData());

    AddLoginScripts(*server);
    save.SyncToServer();
    ASSERT_TRUE(Reaches<GSDemoGamePlay>());
    EXPECT_THAT(RequestsAreReads(), ElementsAre(true, true));
    EXPECT_EQ(save.GetGoldResCount(), 900);
    EXPECT_EQ(GoldIn(Stored()), 900);
}

TEST_F(ServerGameDataTest, ChangesArePushedAtLoginAndByOneTimer) {
    ASSERT_TRUE(LogIn());
    save.UpdateData(kGold, 40);
    ASSERT_TRUE(LogIn());
    EXPECT_EQ(GoldIn(OnServer()), 40);
    save.UpdateData(kGold, 41);
    Pass(305);
    EXPECT_EQ(GoldIn(OnServer()), 41);
    // The first login only reads. The second reads and then pushes 40, and the timer does the same
    // with 41. If each login had left a timer of its own, there would be more requests.
    EXPECT_THAT(RequestsAreReads(), ElementsAre(true, true, false, true, false));
}

TEST_F(ServerGameDataTest, TheRecordWithMoreProgressReplacesTheOtherAtLoginReconnectionAndDuringPlay) {
    const std::function<bool()> relogin = [&] { return LogIn(); };
    const std::function<bool()> reconnect = [&] {
        server->Client().Cut();
        if (!Reaches<GSDemoOfflinePlay>()) return false;
        EventMgr::FireEvent(TEventType::ApplicationResume);
        return Reaches<GSDemoGamePlay>() && Settle();
    };
    const std::function<bool()> wait = [&] { return Pass(301), Settle(); };
    ASSERT_TRUE(LogIn());
    // Holds the level that must win. First the device has 2 and the server 3, so 3 wins. Then the
    // device goes from 4 to 6 while the server has 5, so 6 wins. Each of the three ways of meeting
    // adds 5, which ends at 16.
    int level = 1;
    for (const auto& meet : {relogin, reconnect, wait}) {
        for (const bool isFurther : {false, true}) {
            GameData::I().LevelData().SetCurrGameLevel(++level);
            save.SyncToServer();
            ASSERT_TRUE(Settle());
            const int elsewhere = ++level;
            AccountBook::I().SetRecord(kFirstPlayer, SaveText::Write(SavedGame{.level = elsewhere}.Record()));
            if (isFurther) GameData::I().LevelData().SetCurrGameLevel(++level);

            ASSERT_TRUE(meet());
            EXPECT_EQ(GameData::I().LevelData().CurrGameLevel(), level);
            EXPECT_EQ(StoredRecord().CurrentLevel, level);
            EXPECT_EQ(SaveText::Read(OnServer())->value().CurrentLevel, level);
        }
    }
}

TEST_F(ServerGameDataTest, ARecordIsReplacedOnlyAfterTheBattleAndWithANotice) {
    ASSERT_TRUE(LogIn());
    Pass(1);
    WndMgr::Hide<UIMainView>();
    WndMgr::Show<UILevel>();
    AccountBook::I().SetRecord(kFirstPlayer, SaveText::Write(SavedGame{.level = 4}.Record()));
    // The answer arrives while UILevel is open and must not be applied yet. The test does not sync
    // again later, so returning to UIMainView must be enough to bring the record in.
    save.SyncToServer();
    ASSERT_TRUE(Settle());
    EXPECT_EQ(GameData::I().LevelData().CurrGameLevel(), 1);
    EXPECT_TRUE(WndMgr::Get<UILevel>()->IsShow());

    WndMgr::Get<UILevel>()->Hide();
    WndMgr::Show<UIMainView>();
    ASSERT_TRUE(Settle());
    EXPECT_EQ(GameData::I().LevelData().CurrGameLevel(), 4);
    EXPECT_TRUE(WndMgr::Get<UIMainView>()->IsShow());
    EXPECT_EQ(NoticeText(), LocalizationMgr::Get("ui_other_device_text"));
}

TEST_F(ServerGameDataTest, TheNoticeOfAReplacedRecordIsShownWhileAnotherBoxIsOpenOrCloses) {
    ASSERT_TRUE(LogIn());
    for (const bool closes : {false, true}) {
        UITools::ShowMsgBox("Another text", "", "OK");
        Pass(1);
        if (closes) Tap(WndMgr::Get<UIMsgBoxs>()->gameObject()->Find("Root/Close"));
        // The second record needs a higher level than the first, 5 instead of 4, because the first
        // has become the device's own record by then.
        MessageMgr::Notify(SyncDataAck{.data = SaveText::Write(SavedGame{.level = closes ? 5 : 4}.Record())});
        Pass(1);
        EXPECT_EQ(NoticeText(), LocalizationMgr::Get("ui_other_device_text")) << closes;
        Tap(WndMgr::Get<UIMsgBoxs>()->gameObject()->Find("Root/Button"));
        Pass(1);
        EXPECT_EQ(NoticeText(), "");
    }
}

TEST_F(ServerGameDataTest, AnOlderServerRecordDoesNotLowerTheLevel) {
    ASSERT_TRUE(LogIn());
    GameData::I().LevelData().SetCurrGameLevel(4);
    ASSERT_TRUE(LogIn());
    // The levels rise because the replaced copy keeps the record with more progress. With 3 before
    // 2 it would still hold 3 in the second pass.
    for (const int level : {2, 3}) {
        AccountBook::I().SetRecord(kFirstPlayer, SaveText::Write(SavedGame{.level = level, .gold = 5}.Record()));
        ASSERT_TRUE(LogIn());
        EXPECT_EQ(save.GetCurrentLevel(), 4);
        EXPECT_EQ(SaveText::Read(OnServer())->value().CurrentLevel, 4);
        EXPECT_EQ(SaveText::Read(LocalCopy::Replaced(kFirstPlayer))->value().CurrentLevel, level);
    }
}

TEST_F(ServerGameDataTest, AtTheSameLevelTheRecordWithTheStrongerArmiesIsKept) {
    // Two armies of one kind are worth as much as the one they merge into, so twoPans and merged
    // are equal. The additional kPan puts stronger ahead of both.
    const SavedGame twoPans{.level = 4, .board = {{2, kPan}}, .bag = {kPan}};
    const SavedGame merged{.level = 4, .gold = 7, .board = {{2, kPan + 1}}};
    const SavedGame stronger{.level = 4, .board = {{2, kPan + 1}}, .bag = {kPan}};
    EXPECT_TRUE(CompareProgress(twoPans.Record(), merged.Record()) == 0);
    EXPECT_TRUE(CompareProgress(merged.Record(), stronger.Record()) < 0);
    EXPECT_TRUE(CompareProgress(stronger.Record(), SavedGame{.level = 5}.Record()) < 0);
    // Level 0 of an empty record counts like level 1.
    EXPECT_TRUE(CompareProgress({}, {.CurrentLevel = 1}) == 0);

    PrepareServerRecord(SaveText::Write(twoPans.Record()));
    ASSERT_TRUE(LogIn());
    for (const SavedGame& elsewhere : {merged, stronger}) {
        AccountBook::I().SetRecord(kFirstPlayer, SaveText::Write(elsewhere.Record()));
        ASSERT_TRUE(LogIn());
        EXPECT_EQ(save.GetGoldResCount(), elsewhere.gold) << "the device has no unsent changes";
    }
    // Now the device has an unsent change. The progress is equal again, so its 20 gold win over
    // the 9 on the server, and the 9 go into the replaced copy.
    save.UpdateData(kGold, 20);
    AccountBook::I().SetRecord(
        kFirstPlayer,
        SaveText::Write(SavedGame{.level = 4, .gold = 9, .board = {{2, kPan + 1}}, .bag = {kPan}}.Record()));
    ASSERT_TRUE(LogIn());
    EXPECT_EQ(GoldIn(OnServer()), 20);
    EXPECT_EQ(GoldIn(LocalCopy::Replaced(kFirstPlayer)), 9);
}

TEST_F(ServerGameDataTest, ARestoredServerRecordReplacesANewlyStartedGame) {
    ASSERT_TRUE(LogIn());
    GameData::I().LevelData().SetCurrGameLevel(37);
    ASSERT_TRUE(LogIn());
    const std::string lost = OnServer();
    save.CleanServerData();
    for (int logins = 0; logins < 2; ++logins) ASSERT_TRUE(LogIn());
    EXPECT_EQ(GameData::I().LevelData().CurrGameLevel(), 1);

    AccountBook::I().SetRecord(kFirstPlayer, lost);
    ASSERT_TRUE(LogIn());
    EXPECT_EQ(save.GetCurrentLevel(), 37);
}

TEST_F(ServerGameDataTest, AnUnreadableAnswerDoesNotReplaceAnotherDevicesRecord) {
    ASSERT_TRUE(LogIn());
    save.UpdateData(kGold, 40);
    save.SyncToServer();
    ASSERT_TRUE(Settle());
    const std::string elsewhere = SaveText::Write(SavedGame{.level = 4}.Record());
    AccountBook::I().SetRecord(kFirstPlayer, elsewhere);
    // Pushes are still stored, so a push that followed the unreadable answer would overwrite the
    // other device's record and be noticed below.
    server->On<SyncDataReq>([](GameSession& client, const SyncDataReq& request) {
        if (!request.isRead) AccountBook::I().SetRecord(client.playerID, request.data);
        client.Send(SyncDataAck{.data = "<html>"});
    });
    ASSERT_TRUE(LogIn());
    EXPECT_EQ(save.GetGoldResCount(), 40);
    EXPECT_EQ(OnServer(), elsewhere);

    AddLoginScripts(*server);
    ASSERT_TRUE(LogIn());
    EXPECT_EQ(save.GetCurrentLevel(), 4);
}

TEST_F(ServerGameDataTest, ALoginWaitsThreeSecondsForTheServersRecordAndALaterAnswerIsStillUsed) {
    ASSERT_TRUE(LogIn());
    for (const bool isFurther : {false, true}) {
        save.UpdateData(kGold, 40);
        server->Ignore<SyncDataReq>();
        Start();
        // Waits for the server's time first, so that the login lacks only the record. The 3.5
        // seconds that follow are just more than the login waits for it.
        ASSERT_TRUE(RunUntil([] { return Current<GSDemoFTE>() && GameClock::IsSet(); }));
        Pass(3.5);
        ASSERT_TRUE(Reaches<GSDemoGamePlay>());
        EXPECT_EQ(save.GetGoldResCount(), 40);

        // Changes the record after the login. Against an answer with level 1 the changed record
        // wins, and the 500 gold go into the replaced copy. Against level 4 it is the other way
        // round, and the 30 go there.
        GameData::I().CurrencyData().SetResGold(30);
        MessageMgr::Notify(
            SyncDataAck{.data = SaveText::Write(SavedGame{.level = isFurther ? 4 : 1, .gold = 500}.Record())});
        EXPECT_EQ(GoldIn(Stored()), isFurther ? 500 : 30);
        EXPECT_EQ(GameData::I().CurrencyData().ResGold(), isFurther ? 500 : 30);
        EXPECT_EQ(GoldIn(LocalCopy::Replaced(kFirstPlayer)), isFurther ? 30 : 500);
        AddLoginScripts(*server);
    }
}

TEST_F(ServerGameDataTest, ARepeatedAnswerDoesNotRevertAPurchase) {
    ASSERT_TRUE(LogIn());
    save.UpdateData(kGold, 40);
    save.SyncToServer();
    ASSERT_TRUE(Settle());
    // Has the content of the pushed record, with 40 gold. It is delivered twice more after the
    // purchase has lowered the gold to 30, while the push of that change remains unanswered.
    const SyncDataAck first{.data = Stored()};
    save.UpdateData(kGold, 30);
    server->Ignore<SyncDataReq>();
    save.SyncToServer();
    for (int times = 0; times < 2; ++times) MessageMgr::Notify(first);
    EXPECT_EQ(GoldIn(Stored()), 30);

    AddLoginScripts(*server);
    ASSERT_TRUE(LogIn());
    EXPECT_EQ(GoldIn(OnServer()), 30);
}

TEST_F(ServerGameDataTest, AnOutdatedAnswerToAPushDoesNotRevertALaterPurchaseOnAnotherDevice) {
    ASSERT_TRUE(LogIn());
    server->Ignore<SyncDataReq>();
    // The server ignores the requests, so the test alone decides which answer arrives and how
    // often.
    const auto syncAndGet = [&](const std::string& answer, int times) {
        save.SyncToServer();
        for (; times > 0; --times) MessageMgr::Notify(SyncDataAck{.data = answer});
    };
    save.UpdateData(kGold, 30);
    const std::string pushed = Stored();
    syncAndGet(WithGold(1), 2);
    const auto onOtherDevice = [](int32_t gold) { return SaveText::Write({.GoldResCount = gold, .CurrentLevel = 4}); };
    syncAndGet(onOtherDevice(500), 1);
    // These answers repeat a push that is older than the other device's 500 gold. They must
    // neither bring back the 30 nor make the device's record count as changed, because the 200
    // below has the same level 4 and is accepted only by an unchanged record.
    syncAndGet(pushed, 2);
    syncAndGet(onOtherDevice(200), 1);
    EXPECT_EQ(save.GetGoldResCount(), 200);
}

TEST_F(ServerGameDataTest, TheReplacedRecordWithTheMostProgressIsKept) {
    ASSERT_TRUE(LogIn());
    // The order matters: 37 is replaced first, and the later 12 has less progress, so it must not
    // take its place.
    for (const int level : {37, 12}) {
        AccountBook::I().SetRecord(kFirstPlayer, SaveText::Write(SavedGame{.level = level}.Record()));
        GameData::I().LevelData().SetCurrGameLevel(40);
        save.SyncToServer();
        ASSERT_TRUE(Settle());
        EXPECT_EQ(SaveText::Read(OnServer())->value().CurrentLevel, 40);
        EXPECT_EQ(SaveText::Read(LocalCopy::Replaced(kFirstPlayer))->value().CurrentLevel, 37);
    }
}

/// Never advances, so that only an answer can end a wait.
class StandingClock final : public Clock {
    std::chrono::nanoseconds Elapsed() override { return {}; }
    std::chrono::nanoseconds SinceEpoch() override { return {}; }
    std::chrono::seconds LocalOffset() override { return {}; }
    // Really sleeps although the time stands still, so that the answer can arrive during the wait.
    void Sleep(std::chrono::nanoseconds duration) override { std::this_thread::sleep_for(duration); }
};

TEST_F(ServerGameDataTest, QuittingWaitsAtMostTwoSecondsForTheAnswer) {
    ASSERT_TRUE(LogIn());
    save.UpdateData(kGold, 40);
    server->Answer<SyncDataReq>(SyncDataAck{.data = "{}"});
    static StandingClock standing;
    Time::SetClock(standing);
    // Returns only because the answer arrives: with a clock that stands still, the time limit is
    // never reached. The normal clock must be back before the second part, which depends on that
    // limit.
    save.PushBeforeLeaving();
    Time::SetClock(clock);

    server->Ignore<SyncDataReq>();
    const Stopwatch waited;
    save.PushBeforeLeaving();
    EXPECT_NEAR(waited.Seconds(), 2, 0.1);
}

TEST_F(ServerGameDataTest, AnotherCharacterUsesItsServerRecordAndNeverTheLocalOne) {
    ASSERT_TRUE(LogIn());
    save.UpdateData(kGold, 40);
    server->On<AuthReq>([](GameSession& client, auto&) { client.Send(AccountBook::I().Authenticate({})); });
    // The second character is not created yet, so the device is between two characters when
    // SyncToServer is called. The two reads expected below, one for each character, show that this
    // call sent nothing.
    server->Ignore<CharacterCreateReq>();
    Start();
    ASSERT_TRUE(ServerGets<CharacterCreateReq>(2));
    save.SyncToServer();

    PrepareServerRecord(WithGold(900));
    server->Client().Cut();
    AnswerBox();
    ASSERT_TRUE(Reaches<GSDemoGamePlay>() && Settle());
    EXPECT_THAT(RequestsAreReads(), ElementsAre(true, true));
    EXPECT_EQ(GoldIn(Stored()), 900);
}

TEST_F(ServerGameDataTest, ALocalRecordWithoutAnOwnerIsNotUsedForASecondCharacter) {
    SyncData first = SavedGame{.level = 30, .board = {{2, kPan}}}.Record();
    // If the idle reward has a start time, the login neither changes nor stores the record.
    first.FakeWarStartTimeStamp = 1;
    GamePlayerPrefs::SetString("Game_Server_Data", SaveText::Write(first));
    PrepareServerRecord(SaveText::Write(first));
    ASSERT_TRUE(LogIn());

    server->On<AuthReq>([](GameSession& client, auto&) { client.Send(AccountBook::I().Authenticate({})); });
    // Level 2 is below the 30 of the leftover local record, so a comparison of the two would keep
    // the wrong one.
    PrepareServerRecord(SaveText::Write(SavedGame{.level = 2}.Record()));
    ASSERT_TRUE(LogIn());
    EXPECT_EQ(save.GetCurrentLevel(), 2);
}

TEST_F(ServerGameDataTest, AnOfflineRecordIsPushedIfTheServerHasNone) {
    PlayWithoutNetwork(77);
    ASSERT_TRUE(LogIn() && Settle());
    EXPECT_EQ(GoldIn(OnServer()), 77);
    EXPECT_EQ(save.GetGoldResCount(), 77);
}

TEST_F(ServerGameDataTest, AnOfflineRecordIsKeptForOfflinePlayIfTheServersHasMoreProgress) {
    PlayWithoutNetwork(77);
    // The server is ahead at level 2, so the 77 gold lose at login. They are not dropped: the next
    // start without a network must find them again.
    PrepareServerRecord(SaveText::Write({.GoldResCount = 900, .CurrentLevel = 2}));
    ASSERT_TRUE(LogIn());
    EXPECT_EQ(GoldIn(OnServer()), 900);
    EXPECT_EQ(GoldIn(Stored()), 900);

    // Two rounds show that neither record overwrites the other when the modes alternate.
    for (int times = 0; times < 2; ++times) {
        MainConfig::I->isNoNet = true;
        save.Init();
        EXPECT_EQ(save.GetGoldResCount(), 77);
        MainConfig::I->isNoNet = false;
        ASSERT_TRUE(LogIn());
        EXPECT_EQ(save.GetGoldResCount(), 900);
    }
}

TEST_F(ServerGameDataTest, TheAnswerToAPushDoesNotRevertLaterChanges) {
    ASSERT_TRUE(LogIn());
    save.SyncToServer();
    save.UpdateData(kGold, 41);
    save.SyncToServer();
    // No answer has been handled yet, since Settle comes later. An answer with the older 41 gold
    // must not replace the 42.
    save.UpdateData(kGold, 42);
    ASSERT_TRUE(Settle());
    EXPECT_EQ(GoldIn(Stored()), 42);
}

TEST_F(ServerGameDataTest, TheAnswerToAnEarlierReadDoesNotRevertALowerLevelThatIsPushedAtOnce) {
    ASSERT_TRUE(LogIn());
    GameData::I().LevelData().SetCurrGameLevel(150);
    save.SyncToServer();
    ASSERT_TRUE(Settle());
    save.SyncToServer();
    for (int taps = 0; taps < 2; ++taps) {
        // A lower level would normally lose against the 150 on the server. PushAtOnce makes it
        // stick, even though the answer to the sync above still carries 150.
        GameData::I().LevelData().SetCurrGameLevel(100);
        save.PushAtOnce();
    }
    ASSERT_TRUE(Settle());
    EXPECT_EQ(save.GetCurrentLevel(), 100);
    EXPECT_EQ(SaveText::Read(OnServer())->value().CurrentLevel, 100);
}

TEST_F(ServerGameDataTest, OnlyARecordWithMoreProgressReplacesAChangedOne) {
    // Pairs an answer with the gold that must remain. The empty and unreadable answers and the one
    // with only gold leave the changed 40 in place. Just the last one, with a stronger army, wins
    // with its 5.
    const std::pair<std::string, int32_t> answers[] = {
        {"", 40},
        {"{}", 40},
        {" { } ", 40},
        {R"({"code":0})", 40},
        {SaveText::Write({}), 40},
        {"null", 40},
        {"{broken", 40},
        {WithGold(5), 40},
        {SaveText::Write(SavedGame{.gold = 5, .board = {{2, kPan + 9}}}.Record()), 5}};
    ASSERT_TRUE(LogIn());
    GameData::I().FormationData().SaveFormation();
    for (const auto& [answer, gold] : answers) {
        save.UpdateData(kGold, 40);
        server->Answer<SyncDataReq>(SyncDataAck{.data = answer});
        const auto expectGold = [&](const char* moment) {
            ASSERT_TRUE(Settle());
            EXPECT_EQ(save.GetGoldResCount(), gold) << moment << ": " << answer;
            EXPECT_EQ(GoldIn(Stored()), gold) << moment << ": " << answer;
        };
        ASSERT_TRUE(StartAndPlay());
        expectGold("login");
        save.SyncToServer();
        expectGold("push");
        server->Client().Cut();
        ASSERT_TRUE(Reaches<GSDemoOfflinePlay>());
        EventMgr::FireEvent(TEventType::ApplicationResume);
        ASSERT_TRUE(Reaches<GSDemoGamePlay>());
        expectGold("reconnection");
    }
    for (const SyncDataReq& request : server->Received<SyncDataReq>()) {
        // Reads pass with the constant 40. A push must have carried the device's own 40, not
        // something taken from an answer.
        EXPECT_EQ(request.isRead ? 40 : GoldIn(request.data), 40);
    }
}

TEST_F(ServerGameDataTest, AnUnreadableLocalRecordIsReplacedByTheServersRecord) {
    // The text ends after the colon, so it can't be read. The server's record takes its place, but
    // the broken text is kept under a second key.
    GamePlayerPrefs::SetString("Game_Server_Data", R"({"GoldResCount":)");
    PrepareServerRecord(WithGold(900));
    ASSERT_TRUE(LogIn());
    EXPECT_EQ(GoldIn(Stored()), 900);
    EXPECT_EQ(GamePlayerPrefs::GetString("Game_Server_Data_Unreadable"), R"({"GoldResCount":)");
}

TEST_F(ServerGameDataTest, ChangesAreStoredAtOnceAndTheIdleRewardWithTheNextChange) {
    PlayWithoutNetwork(1);
    // The two idle values stay in memory for now: the stored text still holds just the gold.
    save.UpdateFakeWarResCount(4);
    save.UpdateFakeWarResEff(5);
    EXPECT_EQ(Stored(), WithGold(1));

    // Runs before a change is stored, so the 4 from above has become 44 in the record compared
    // below.
    save.beforeStore = [&] { save.UpdateFakeWarResCount(44); };
    // The values differ from each other, so that a swapped field would show. UpdateData takes 1
    // for the diamonds and ignores type 2 with its 99. UpdateFlashcardCost takes the type, 11,
    // before the cost, 10.
    save.UpdateData(1, 2);
    save.UpdateData(2, 99);
    save.UpdateCurrentLevelData(3);
    save.UpdateFakeWarStartTimeStamp(6);
    save.UpdataFormationData({{7, 70}});
    save.UpdateFormationBagData({{8}});
    save.UpdateFlashcardCount(9);
    save.UpdateFlashcardCost(11, 10);
    save.UpdateFlushcardData({{12}});
    save.UpdateLastWatchAdsTime(13);
    save.UpdateWatchAdsCount(14);
    save.UpdateTutorialStep(15);
    EXPECT_EQ(save.GetLocalData(), (SyncData{1, 2, 3, 44, 5, 6, {{7, 70}}, {{8}}, 9, 10, 11, {{12}}, 13, 14, 15}));
    EXPECT_EQ(GamePlayerPrefs::GetInt("total_flush_card"), 1);

    // An exception from the callback must not undo the change that was about to be stored.
    save.beforeStore = [] { throw std::runtime_error("no idle reward"); };
    save.UpdateCurrentLevelData(4);
    EXPECT_EQ(save.GetLocalData().CurrentLevel, 4);
}

TEST_F(ServerGameDataTest, CleaningRemovesTheLocalAndTheServersRecord) {
    PrepareServerRecord(WithGold(900));
    ASSERT_TRUE(LogIn());
    save.CleanServerData();
    ASSERT_TRUE(Settle());
    // After cleaning there is no record until the next login, so this change is dropped and the
    // gold reads as 0.
    save.UpdateData(kGold, 1);
    EXPECT_EQ(save.GetGoldResCount(), 0);
    EXPECT_EQ(Stored(), "{}");
    EXPECT_EQ(OnServer(), "{}");

    save.SyncToServer();
    ASSERT_TRUE(Settle());
    EXPECT_EQ(OnServer(), "{}");
    ASSERT_TRUE(LogIn());
    EXPECT_EQ(GoldIn(Stored()), StartGold());
}

}  // namespace
