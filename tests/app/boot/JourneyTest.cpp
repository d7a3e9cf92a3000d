// Runs the real program from its start to the game, with test services and a test game server on loopback.

#include <gmock/gmock.h>

#include "base/Strings.h"
#include "engine/graphics/assets/PictureFile.h"
#include "engine/storage/Folders.h"
#include "protocol/messages/HeartBeat.h"
#include "protocol/messages/Login.h"
#include "protocol/messages/SaveRecord.h"
#include "tests/support/RunningProgram.h"
#include "tests/support/TestDeployment.h"
#include "tests/support/WaitUntil.h"
#include "tests/support/game_server/AccountBook.h"

namespace {

using Delivery = HttpAnswer::Delivery;
using testing::Contains;
using testing::ContainsRegex;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::IsSupersetOf;
using testing::Not;
using testing::SizeIs;

// The fragment ends with a newline so that further commands can be appended to it directly.
const std::string kUntilInPlay = "until GSStage-Enter:GSDemoGamePlay\n";
// The await comes first because the box may not be on screen yet when the script gets here, and a
// tap needs its button.
const std::string kAnswerTheBox = "await ButtonGroup/BtnBlueM1\ntap ButtonGroup/BtnBlueM1\n";

// Keeps the order and repeats of the stages. A line ending in "GSStage-Prepare:GSDemoAuth" yields
// "GSDemoAuth", and a line without the mark is skipped.
std::vector<std::string> StagesIn(const std::string& log) {
    constexpr std::string_view kMark = "GSStage-Prepare:";
    std::vector<std::string> stages;
    for (const std::string_view line : Strings::Split(log, '\n')) {
        if (const size_t at = line.find(kMark); at != line.npos) stages.emplace_back(line.substr(at + kMark.size()));
    }
    return stages;
}

// Looks for the level tags "[Error]" and "[Exception]" only, so a log with warnings still matches.
auto IsClean() { return Not(ContainsRegex("\\[(Error|Exception)\\]")); }

class JourneyTest : public testing::Test {
protected:
    // Writes the script and the current configuration anew for each start, so a change to the
    // configuration must be made before this call. The caller's options come first on the command
    // line.
    RunningProgram Start(const std::string& script, std::vector<std::string> options = {}) {
        options.insert(options.end(), {"--size", "90x160", "--script", folder.Write("script", script), "--config",
                                       folder.Write("config.json", configuration.ToString())});
        return RunningProgram(folder, options);
    }

    /// Runs the program with a script that must succeed. Returns the log.
    std::string Play(const std::string& script = kUntilInPlay) {
        // A script passed in must end with a newline, or its last command would run into "quit".
        RunningProgram program = Start(script + "quit");
        // An EXPECT, because the fatal ASSERT macros cannot be used in a function that returns a
        // value.
        EXPECT_EQ(program.Status(), 0) << program.Log();
        return program.Log();
    }

    // Must stay the first member: the references and the configuration below are initialised from
    // it, and members are initialised in the order of their declaration.
    TestDeployment deployment;
    TestWebServer& web = deployment.services.web;
    std::optional<TestGameServer>& game = deployment.game;
    Json configuration = deployment.Configuration();
    // Shared by all runs within a test, so a second run finds what the first one saved.
    TemporaryFolder folder;
};

TEST(OfflineJourneyTest, ReachesTheBattleScreenWithoutErrors) {
    const TemporaryFolder folder;
    const std::string script =
        "await Root/Middle/Battle\ntap Root/Middle/Battle\nawait Battle/Confirm\nshot lawn.png\nquit";
    std::filesystem::create_directory(folder / "save");
    // The value is itself JSON text stored in a JSON string, hence the escaped quotes.
    folder.Write("save/settings.json", R"({"Vt6_Game_Server_Data": "{\"CurTutorialStep\":9}"})");
    RunningProgram program(folder, {"--size", "180x320", "--script", folder.Write("script", script)});

    // Fatal, because after a failed run there may be no picture to decode below.
    ASSERT_EQ(program.Status(), 0) << program.Log();
    EXPECT_THAT(program.Log(), IsClean());
    EXPECT_THAT(StagesIn(program.Log()), ElementsAre("GSDemoFTE", "GSDemoGamePlay"));
    const Result<Picture> lawn = PictureFile::Decode(AsBytes(folder.Read("save/lawn.png")));
    const auto isLight = [](Color32 pixel) { return pixel == Color32{0xC3, 0xEA, 0xB2, 0xFF}; };
    // Counts exact matches of one colour: more than 11,520 of the 57,600 pixels must have it,
    // which an empty or wrongly coloured screen does not reach.
    EXPECT_GT(std::ranges::count_if(lawn->Pixels(), isLight), 180 * 320 / 5);
}

TEST(OfflineJourneyTest, TheSceneOptionShowsAnySceneWithoutRunningStages) {
    const TemporaryFolder folder;
    RunningProgram program(folder, {"--size", "90x160", "--scene", "New Battle Scene 02", "--for", "0.5"});

    EXPECT_EQ(program.Status(), 0);
    EXPECT_THAT(program.Log(), IsClean());
    EXPECT_THAT(StagesIn(program.Log()), IsEmpty());
}

// Both runs use the same folder and game server. The second run therefore passes through
// GSSelectRole, and the server sees just one request to create a character over both runs.
TEST_F(JourneyTest, TheFirstStartCreatesACharacterAndTheSecondLogsItIn) {
    const std::string first = Play();
    const std::string second = Play();

    EXPECT_THAT(StagesIn(first),
                ElementsAre("GSDemoGateway", "GSDemoAuth", "GSDemoLogin", "GSDemoFTE", "GSDemoGamePlay"));
    EXPECT_THAT(StagesIn(second), ElementsAre("GSDemoGateway", "GSDemoAuth", "GSSelectRole", "GSDemoLogin", "GSDemoFTE",
                                              "GSDemoGamePlay"));
    EXPECT_THAT(game->Received<cspb::CharacterCreateReq>(), SizeIs(1));
    EXPECT_THAT(game->Received<cspb::HeartBeatReq>(), Not(IsEmpty()));
    EXPECT_THAT(web.RequestedPaths(), IsSupersetOf({"/entrance", "/batchlocate", "/dlc/android/version.txt"}));

    const std::string identifier = game->Received<cspb::AuthReq>().at(0).userName;
    const std::string token = game->Received<cspb::CharacterLoginReq>().at(0).accessToken;
    // The second run must send the same name as the first, so the identity has to survive in the
    // folder between runs.
    EXPECT_EQ(game->Received<cspb::AuthReq>().at(1).userName, identifier);
    // Searching for the first 12 characters also catches a log line that prints the identifier cut
    // short.
    EXPECT_THAT(first + second, AllOf(IsClean(), Not(HasSubstr(identifier.substr(0, 12))), Not(HasSubstr(token))));
}

TEST_F(JourneyTest, TheDemoWithoutAnEntranceUsesTheStoredGateway) {
    configuration.Set("boot", "demo");
    Play();
    configuration.Set("isEntrance", false);
    Play();

    // Counted over both runs: the first run makes the one request, so the second must have reached
    // the game without asking the entrance.
    EXPECT_THAT(web.RequestedPaths(), Contains("/entrance").Times(1));
    EXPECT_THAT(game->Received<cspb::CharacterLoginReq>(), SizeIs(1));
}

TEST_F(JourneyTest, ALoginNeedsOnlyTheEntranceAndTheKeys) {
    // Removes every setting but the three named here, so a new setting that a login cannot do
    // without makes this test fail.
    std::erase_if(configuration.AsObject(), [](const auto& member) {
        return member.first != "entrance_url" && member.first != "server_public_key" && member.first != "ca_file";
    });

    EXPECT_THAT(Play(), IsClean());
    EXPECT_THAT(web.RequestedPaths(), Not(Contains("/batchlocate")));
}

TEST_F(JourneyTest, FaultyWebServicesOnlyDelayTheLogin) {
    // The answers given once are used up by successive requests: the first gets silence, the
    // second is sent to an address that redirects to itself without end, and a later one gets the
    // usual answer.
    web.AnswerOnce("/entrance", {.delivery = Delivery::Silence});
    web.AnswerOnce("/entrance", HttpAnswer::Redirect(web.Url("/entrance/again")));
    web.Answer("/entrance/again", HttpAnswer::Redirect(web.Url("/entrance/again")));
    web.AnswerOnce("/config", HttpAnswer::Redirect(web.Url("/config")));
    // The bytes FF and FE never occur in valid UTF-8, so this body is neither readable text nor
    // JSON.
    web.Answer("/batchlocate", {.body = "\xff\xfe{"});
    web.Answer("/dlc/android/version.txt", {.body = "<html>Please log in to this network</html>"});

    const std::string log = Play();

    // These lines show that the faults were really met; without them the test could pass although
    // no faulty answer had been used.
    for (const char* line : {"EntranceReq: www.error ", "IlvoEntranceReq:", "GetVersion: Fail to get version file"}) {
        EXPECT_THAT(log, HasSubstr(line));
    }
    EXPECT_THAT(web.RequestedPaths(), Contains("/client/config"));
}

TEST_F(JourneyTest, ServicesWithAnUntrustedCertificateReceiveNothing) {
    configuration.Set("ca_file", "");

    // Waits for this line before quitting, so that the empty request list below is checked after
    // the program has got as far as its services.
    Play("until IlvoReq: \n");

    EXPECT_THAT(web.Requests(), IsEmpty());
}

TEST_F(JourneyTest, TheRetryAfterABadGatewayAddressRequestsTheEntranceAgain) {
    // Applies to one request only, so the request made after the box is answered gets a usable
    // address. That makes two requests in all.
    web.AnswerOnce("/entrance", {.body = R"({"gate_addr": "nowhere"})"});

    Play("until Bad gate addr: nowhere\n" + kAnswerTheBox + kUntilInPlay);

    EXPECT_THAT(web.RequestedPaths(), Contains("/entrance").Times(2));
}

TEST_F(JourneyTest, RetriesAfterARefusalAndALostLinkReachTheGame) {
    // The lambda is not mutable, so it cannot change a counter captured by value. The shared
    // pointer allows that, and copies of the handler keep a common count. Attempt 1 is refused,
    // attempt 2 loses its link and later ones are authenticated.
    game->On<cspb::AuthReq>([attempt = std::make_shared<int>(0)](GameSession& client, const auto& request) {
        if (++*attempt == 1) return client.Send(cspb::AuthAck{.errCode = cspb::ErrCodePfAuthFailed});
        if (*attempt == 2) return client.Cut();
        client.Send(AccountBook::I().Authenticate(request));
    });

    // The two failures are awaited through different log lines, and the box has to be answered
    // once after each of them.
    Play("until Failed to login auth\n" + kAnswerTheBox + "until GSAuth-userType\n" + kAnswerTheBox + kUntilInPlay);

    EXPECT_THAT(game->Received<cspb::AuthReq>(), SizeIs(3));
}

TEST_F(JourneyTest, WithoutTheMessageBoxAFailedLoginIsRetriedAutomatically) {
    namespace fs = std::filesystem;
    // Works on a copy, since the next step deletes a file that the other tests need.
    fs::copy(Folders::Data(), folder / "data", fs::copy_options::recursive);
    // remove returns false when there was no such file. The check stops the test then, because the
    // message box would still be available and nothing would be proved.
    ASSERT_TRUE(fs::remove(folder / "data/AssetBundles/assets.vt6.res.ui.ab"));
    web.AnswerOnce("/entrance", {.body = R"({"gate_addr": "nowhere"})"});

    RunningProgram program =
        Start("until The template of the panel UIMsgBox is missing\nuntil GSStage-Prepare:GSDemoAuth\nquit",
              {"--data", "data"});

    EXPECT_EQ(program.Status(), 0) << program.Log();
}

TEST_F(JourneyTest, TheGameContinuesWithoutALinkAndReconnectsInTheForeground) {
    RunningProgram program =
        Start("until GSStage-Enter:GSDemoOfflinePlay\nbackground\nforeground\n" + kUntilInPlay + "quit");
    // The link may be cut only once the game is in play; a cut during the login would test another
    // path.
    ASSERT_TRUE(program.AwaitLog("GSStage-Enter:GSDemoGamePlay")) << program.Log();

    game->Client().Cut();

    EXPECT_EQ(program.Status(), 0) << program.Log();
    // The first run of a new player creates a character, so the first login request that the
    // server receives is already the one for the reconnection.
    EXPECT_TRUE(game->Received<cspb::CharacterLoginReq>().at(0).isReconnect);
}

TEST_F(JourneyTest, ADeveloperLogsInWithTheTypedIdentityWhichIsOfferedAgain) {
    configuration.Set("developerModel", true);
    const std::string awaitPanel = "until GSStage-Enter:GSDemoGateway\nawait board_full/BtnGreenM1\n";
    const std::string logIn = "tap board_full/BtnGreenM1\n" + kUntilInPlay;

    // The panel is opened three times: the red button and the close button each lead back to
    // GSDemoGateway, and only the third time is the identity typed and used.
    const std::string first = Play(awaitPanel + "tap board_full/BtnRedM1\n" + awaitPanel + "tap UIBoxH/BtnClose\n" +
                                   awaitPanel + "tap InputText/Num\ntype monkey_07\n" + logIn);
    // Types no name, so the matching second request below shows that the identity was stored.
    // Closing the list of roles must still lead into the game.
    const std::string second =
        Play(awaitPanel + "tap board_full/BtnGreenM1\nawait Roles1/Account1\ntap UIBoxH/BtnClose\n" + kUntilInPlay);

    EXPECT_THAT(StagesIn(first), Contains("GSDemoGateway").Times(3));
    const auto underIdentity = testing::Field(&cspb::AuthReq::userName, "monkey_07");
    EXPECT_THAT(game->Received<cspb::AuthReq>(), ElementsAre(underIdentity, underIdentity));
    EXPECT_THAT(first + second, AllOf(IsClean(), Not(HasSubstr("monkey_07"))));
}

// Each renamed save folder plays the part of one device, while the game server keeps its records
// across all three runs.
TEST_F(JourneyTest, EachDeviceContinuesWhereTheOtherStopped) {
    configuration.Set("developerModel", true);
    const std::string typeIdentity = "await InputText/Num\ntap InputText/Num\ntype monkey_07\n";
    const std::string logIn = "await board_full/BtnGreenM1\ntap board_full/BtnGreenM1\n";
    const std::string pickCharacter =
        "await Roles1/Account1\ntap Roles1/Account1\nawait ButtonGroup/BtnGreenM1\ntap ButtonGroup/BtnGreenM1\n";
    const std::string nextLine = "await TutorDialogue(Clone)/Dialogue\ntap TutorDialogue(Clone)/Dialogue\n";
    Play(typeIdentity + logIn + nextLine + nextLine + nextLine);

    // With its save folder moved away the next run starts like a new device, so it has to type the
    // identity and can know the progress only from the server.
    std::filesystem::rename(folder / "save", folder / "first");
    EXPECT_THAT(Play(typeIdentity + logIn + pickCharacter + "await Root/Middle/Battle\ntap TutorHand(Clone)\n" +
                     nextLine + nextLine + nextLine + "await Root/Battle/Confirm\n"),
                IsClean());

    std::filesystem::rename(folder / "save", folder / "second");
    // The second device's folder must have been moved away first, as a rename onto a folder that
    // is not empty fails. No identity is typed in the run below, because the restored save holds
    // it.
    std::filesystem::rename(folder / "first", folder / "save");
    EXPECT_THAT(
        Play(logIn + pickCharacter +
             "await Root/Middle/Battle\ntap Root/Middle/Battle\nawait Root/Battle/Confirm\ntap TutorHand(Clone)\n"),
        IsClean());
}

TEST_F(JourneyTest, AReturningPlayerSeesANoticeAboutProgressOnAnotherDevice) {
    game->On<cspb::SyncDataReq>([](GameSession& client, const cspb::SyncDataReq&) {
        AccountBook& book = AccountBook::I();
        // The old record is sent before the new one is set, so the login sees the old progress and
        // a later request finds that the record has changed meanwhile.
        client.Send(cspb::SyncDataAck{.data = book.RecordOf(client.playerID)});
        book.SetRecord(client.playerID, R"({"CurrentLevel":4,"CurTutorialStep":9})");
    });
    EXPECT_THAT(Play("await TutorDialogue(Clone)/Dialogue\nbackground\nforeground\n"
                     "await Root/Button\nshot told.png\ntap Root/Button\nawait Root/Middle/Battle\n"),
                IsClean());
}

TEST_F(JourneyTest, ChangesAreSentBeforeTheGameGoesToTheBackground) {
    const std::string nextLine = "await TutorDialogue(Clone)/Dialogue\ntap TutorDialogue(Clone)/Dialogue\n";
    RunningProgram program =
        Start(nextLine + nextLine + nextLine + "await Root/Middle/Battle\nbackground\nshot away.png\n");
    // The picture is taken by the command after "background", so once the file exists the program
    // has been through that step.
    ASSERT_TRUE(WaitUntil([&] { return std::filesystem::exists(folder / "save/away.png"); })) << program.Log();
    // Ends the program without a normal exit, so the change cannot have been sent while quitting.
    program.Kill();
    Play();

    const auto isRead = [](bool read) { return testing::Field(&cspb::SyncDataReq::isRead, read); };
    // Fixes number and order: just one of the four requests writes, and a read follows it.
    EXPECT_THAT(game->Received<cspb::SyncDataReq>(),
                ElementsAre(isRead(true), isRead(true), isRead(false), isRead(true)));
}

TEST_F(JourneyTest, QuittingFromTheBackgroundDoesNotWaitForASilentServerAgain) {
    game->On<cspb::SyncDataReq>([isLogin = std::make_shared<bool>(true)](GameSession& client, const auto&) {
        // exchange returns the old value and stores false, so the first request is answered and
        // every later one is met with silence.
        if (std::exchange(*isLogin, false)) client.Send(cspb::SyncDataAck{.data = "{}"});
    });
    const std::string nextLine = "await TutorDialogue(Clone)/Dialogue\ntap TutorDialogue(Clone)/Dialogue\n";
    Play(nextLine + nextLine + nextLine + "await Root/Middle/Battle\nbackground\n");

    // One request at login and one that stays unanswered; quitting must not add a third.
    EXPECT_THAT(game->Received<cspb::SyncDataReq>(), SizeIs(2));
}

TEST_F(JourneyTest, AShortLivedTokenIsRefreshed) {
    AccountBook::I().SetTokenLifetime(5);
    // An empty script contains no "quit", so the program keeps running while the test waits for
    // the refresh.
    const RunningProgram program = Start("");

    EXPECT_TRUE(WaitUntil([&] { return !game->Received<cspb::UpdateTokenReq>().empty(); })) << program.Log();
}

}  // namespace
