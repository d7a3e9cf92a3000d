/*
 * Takes the server away during play and checks how the offline stage brings the client back. The
 * tests first reach GSDemoOfflinePlay, then start an attempt with the resume event or wait for the
 * save timer. An attempt moves through the values of ReconnectStep and ends either in the game
 * stage or back at Idle, which counts as a failure. Pass lets time go by with frames, while
 * clock.Advance jumps without them, which is needed to hit the limits of pauses and steps exactly.
 */
#include "app/stages/GSDemoOfflinePlay.h"

#include "app/login/LoginMgr.h"
#include "foundation/audio/AudioMgr.h"
#include "game/save/GameData.h"
#include "net/events/EventMgr.h"
#include "net/link/GameServer.h"
#include "net/link/MessageMgr.h"
#include "protocol/messages/HeartBeat.h"
#include "tests/support/game_server/LoginScripts.h"
#include "tests/support/game_server/LoginTest.h"

using namespace cspb;
using testing::HasSubstr;
using testing::SizeIs;

namespace {

class OfflinePlayTest : public LoginTest {
protected:
    // A failed ASSERT leaves just this method, not the test that called it. The callers wrap it in
    // ASSERT_NO_FATAL_FAILURE so that they stop too.
    void PlayUntilTheServerGoesOff() {
        ASSERT_TRUE(StartAndPlay());
        Pass(1);
        SwitchServerOff();
        ASSERT_TRUE(Reaches<GSDemoOfflinePlay>());
    }

    static void Resume() { EventMgr::FireEvent(TEventType::ApplicationResume); }
    // Needs offline play as the current stage, since the stage is dereferenced directly.
    static ReconnectStep Step() { return Current<GSDemoOfflinePlay>()->Step(); }
    // Waits for the step to return to Idle. Call it after an attempt has begun, because a stage
    // that is still idle fulfils the condition at once.
    bool AttemptFails() {
        return RunUntil([] { return Step() == ReconnectStep::Idle; });
    }
};

TEST_F(OfflinePlayTest, ReturningToTheForegroundReconnectsAndSendsTheChanges) {
    ASSERT_NO_FATAL_FAILURE(PlayUntilTheServerGoesOff());
    Game::Data::GameData::I().ServerData().UpdateCurrentLevelData(7);
    AudioMgr::Instance()->Stop(GameAudioID::music_bg_main);  // A fight also stops this music.
    SwitchServerOn();
    // The server is back for a minute, yet no attempt begins: its return alone isn't noticed.
    Pass(60);
    EXPECT_FALSE(log.Contains("reconnect begin!"));

    Resume();
    // The second event finds the attempt of the first one running and leaves just a message in the
    // log.
    Resume();
    ASSERT_TRUE(Reaches<GSDemoGamePlay>() && Settle());
    EXPECT_EQ(log.Count("already reconnecting"), 1);
    EXPECT_EQ(AudioMgr::Instance()->GetPlayingSourceInsCount(GameAudioID::music_bg_main), 0);
    // The login from before the break is no longer in this list. Zero therefore means that the
    // reconnection used its old token.
    EXPECT_THAT(server->Received<AuthReq>(), SizeIs(0));
    EXPECT_TRUE(server->Received<CharacterLoginReq>().at(0).isReconnect);
    EXPECT_THAT(AccountBook::I().RecordOf(kFirstPlayer), HasSubstr(R"("CurrentLevel":7)"));
}

TEST_F(OfflinePlayTest, TheSaveTimerReconnectsWithANewTokenIfTheOldHasExpired) {
    AccountBook::I().SetTokenLifetime(100);
    ASSERT_NO_FATAL_FAILURE(PlayUntilTheServerGoesOff());
    SwitchServerOn();
    // Advances in steps of one second and stops as soon as the timer starts an attempt, at the
    // latest after 305 seconds. The token of 100 seconds has expired by then, so the attempt must
    // send an AuthReq.
    for (int second = 0; second < 305 && !log.Contains("reconnect begin!"); ++second) Pass(1);
    ASSERT_TRUE(Reaches<GSDemoGamePlay>());
    EXPECT_THAT(server->Received<AuthReq>(), SizeIs(1));
}

TEST_F(OfflinePlayTest, AfterARefusedTokenTheNextAttemptAuthenticates) {
    ASSERT_NO_FATAL_FAILURE(PlayUntilTheServerGoesOff());
    SwitchServerOn();
    // Changes the token but not its expiry time. The client still takes it for valid and sends it,
    // and the server refuses it.
    LoginMgr::I().loginData.accessToken = "forgotten by the server";
    Resume();
    ASSERT_TRUE(AttemptFails());
    // The first attempt relied on the token alone. Its refusal must make the next attempt
    // authenticate, or each one would fail in the same way.
    EXPECT_THAT(server->Received<AuthReq>(), SizeIs(0));

    Resume();
    EXPECT_TRUE(Reaches<GSDemoGamePlay>());
}

TEST_F(OfflinePlayTest, AnAnswerWithoutThePlayerFailsTheAttemptAndKeepsTheCharacter) {
    ASSERT_NO_FATAL_FAILURE(PlayUntilTheServerGoesOff());
    SwitchServerOn();
    // The answer reports no error but contains no player. It must count as a failure and must not
    // overwrite the player ID in the login data.
    server->Answer<CharacterLoginReq>(LoginAck{});
    Resume();
    ASSERT_TRUE(AttemptFails());
    EXPECT_TRUE(log.Contains("Failed to login errorCode:ErrCodeServerData"));
    EXPECT_EQ(LoginMgr::I().loginData.playerid, kFirstPlayer);
}

TEST_F(OfflinePlayTest, AnAnswerForAnotherCharacterRestartsTheLogin) {
    Game::Data::ServerGameData& save = Game::Data::GameData::I().ServerData();
    ASSERT_NO_FATAL_FAILURE(PlayUntilTheServerGoesOff());
    // Level 7 is reached offline by the first character and must not end up in the record of
    // another.
    save.UpdateCurrentLevelData(7);
    AccountBook& book = AccountBook::I();
    const AuthAck other = book.Authenticate({.userName = "other"});
    const LoginAck asOther =
        book.Create({.accessToken = other.accessToken, .accountID = other.accountID, .serverID = 1});
    book.SetRecord(asOther.playerID, R"({"CurrentLevel":3})");
    SwitchServerOn();
    server->On<CharacterLoginReq>([asOther](GameSession& client, auto&) {
        // The session has to belong to the other character too, so that what the client sends
        // afterwards is stored under that one.
        client.playerID = asOther.playerID;
        client.Send(asOther);
    });

    Resume();
    ASSERT_TRUE(Reaches<GSDemoGamePlay>() && Settle());
    // The client now plays the other character with its level 3, and the level reached offline has
    // not overwritten that record.
    EXPECT_EQ(save.GetCurrentLevel(), 3);
    EXPECT_THAT(book.RecordOf(asOther.playerID), HasSubstr(R"("CurrentLevel":3)"));
    // Puts the usual answers back, so the next start logs in as the first character. Its level 7
    // was kept meanwhile and now reaches the server.
    AddLoginScripts(*server);
    ASSERT_TRUE(StartAndPlay() && Settle());
    EXPECT_THAT(book.RecordOf(kFirstPlayer), HasSubstr(R"("CurrentLevel":7)"));
}

TEST_F(OfflinePlayTest, AnUnansweredHeartbeatClosesTheLink) {
    ASSERT_TRUE(StartAndPlay() && Settle());
    server->Ignore<HeartBeatReq>();
    // The link outlives 44 seconds without an answer and is closed before 46 have passed.
    Pass(44);
    EXPECT_TRUE(GSSwitchMgr::IsCurrentStageGamePlay());
    Pass(2);
    EXPECT_TRUE(Reaches<GSDemoOfflinePlay>());
}

TEST_F(OfflinePlayTest, AfterThreeAttemptsItPausesForFiveMinutesFromTheLastFailure) {
    ASSERT_NO_FATAL_FAILURE(PlayUntilTheServerGoesOff());
    for (int attempt = 0; attempt < 3; ++attempt) {
        Resume();
        ASSERT_TRUE(AttemptFails());
    }
    // The steps add up to exactly 300 seconds since the last failure, and at 0, 200 and 300 the
    // attempt is still refused. The refused events don't prolong the pause: one more millisecond
    // is enough for the fourth attempt.
    for (const double seconds : {0.0, 200.0, 100.0}) {
        clock.Advance(seconds);
        GSSwitchMgr::Update();
        Resume();
    }
    EXPECT_EQ(log.Count("reconnect has already failed too many times"), 3);

    clock.Advance(0.001);  // No frame runs in the background before the resume event.
    Resume();
    EXPECT_EQ(log.Count("reconnect begin!"), 4);
}

TEST_F(OfflinePlayTest, AStepTimesOutAfterTenSecondsAndALateAnswerIsIgnored) {
    ASSERT_NO_FATAL_FAILURE(PlayUntilTheServerGoesOff());
    SwitchServerOn();
    server->StopAnswering();
    Resume();
    ASSERT_TRUE(ServerGets<CharacterLoginReq>());
    // After exactly ten seconds the step is still waiting. The limit has to be exceeded, which the
    // next millisecond does.
    Pass(10);
    EXPECT_EQ(Step(), ReconnectStep::Login);
    clock.Advance(0.001);
    GSSwitchMgr::Update();
    EXPECT_TRUE(log.Contains("reconnect step timeout, cur=Login"));
    EXPECT_FALSE(GameServer::IsConnected());

    // Delivers the answers directly, since the link is already closed. With no step waiting for
    // them, both are logged and dropped.
    MessageMgr::Notify(LoginAck{});
    MessageMgr::Notify(AuthAck{});
    EXPECT_EQ(log.Count("invalid reconnect step"), 2);
    EXPECT_TRUE(Reaches<GSDemoOfflinePlay>());
}

TEST_F(OfflinePlayTest, ASuspendedDeviceCausesNoTimeoutDuringAnAttempt) {
    ASSERT_NO_FATAL_FAILURE(PlayUntilTheServerGoesOff());
    SwitchServerOn();
    server->Ignore<CharacterLoginReq>();
    Resume();
    ASSERT_TRUE(ServerGets<CharacterLoginReq>());
    // An hour goes by without a frame, as on a suspended device. The limit of ten seconds must not
    // count such a gap as waiting time.
    clock.Advance(3600);
    RunFrames(5);  // The answer arrives some frames after the device resumes.
    server->Client().Send(LoginAck{.playerID = kFirstPlayer, .playerInfo = AccountBook::I().InfoOf(kFirstPlayer)});
    EXPECT_TRUE(Reaches<GSDemoGamePlay>());
}

TEST_F(OfflinePlayTest, SettingTheClockBackEndsThePause) {
    ASSERT_NO_FATAL_FAILURE(PlayUntilTheServerGoesOff());
    for (int attempt = 0; attempt < GSDemoOfflinePlay::MAX_RECONN_TIMES; ++attempt) {
        Resume();
        ASSERT_TRUE(AttemptFails());
    }
    Resume();
    ASSERT_TRUE(log.Contains("reconnect has already failed too many times"));
    // The last failure now lies an hour in the future. If the pause simply waited for that time to
    // come, it would last more than an hour.
    clock.Advance(-3600);
    Resume();
    EXPECT_EQ(log.Count("reconnect begin!"), GSDemoOfflinePlay::MAX_RECONN_TIMES + 1);
}

TEST_F(OfflinePlayTest, ARefusalFailsTheAttemptAndARepeatedSuccessCountsOnce) {
    ASSERT_NO_FATAL_FAILURE(PlayUntilTheServerGoesOff());
    SwitchServerOn();
    server->Answer<CharacterLoginReq>(LoginAck{.errCode = ErrCodeFramework});
    Resume();
    ASSERT_TRUE(AttemptFails());
    EXPECT_TRUE(log.Contains("reconnect failed!"));

    // Holds the server's own answer back, so that the test can deliver the success twice.
    server->Ignore<CharacterLoginReq>();
    log.Clear();
    Resume();
    // Counts the request of the refused attempt as well, hence two.
    ASSERT_TRUE(ServerGets<CharacterLoginReq>(2));
    const LoginAck success{.playerID = kFirstPlayer, .playerInfo = AccountBook::I().InfoOf(kFirstPlayer)};
    MessageMgr::Notify(success);
    MessageMgr::Notify(success);
    ASSERT_TRUE(Reaches<GSDemoGamePlay>());
    // The log was cleared before this attempt, so the one stage is the game stage. A second
    // success must not add it again.
    EXPECT_THAT(StagesRun(), SizeIs(1));
}

}  // namespace
