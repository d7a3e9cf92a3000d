/*
 * Drives the account, character and server panels of a running game against a test server, from a
 * click to the login that follows it. The fixture starts a game that is already being played; the
 * tests then open panels directly or restart into the developer login, click objects by their
 * scene path and wait for the stage to change. Panels, login data and the save are reached through
 * singletons, so the tests compare what the panels show with what the login and the server hold.
 */
#include "app/account/UIAccountSwitchBinding.h"
#include "app/account/UIRoleSwitch.h"
#include "app/account/UISeverSwitch.h"
#include "app/boot/Main.h"
#include "app/login/LPlayer.h"
#include "app/login/LoginMgr.h"
#include "app/login/UILoginDeveloper.h"
#include "app/services/SDK.h"
#include "app/stages/GSDemoOfflinePlay.h"
#include "core/MainConfig.h"
#include "core/localization/LocalizationMgr.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/controls/ScrollArea.h"
#include "engine/ui/controls/Toggle.h"
#include "engine/ui/graphics/Text.h"
#include "game/save/GameData.h"
#include "game/save/SaveText.h"
#include "net/events/EventMgr.h"
#include "tests/support/TestFacebook.h"
#include "tests/support/game_server/FortyServers.h"
#include "tests/support/game_server/LoginTest.h"
#include "ui/input/PointerListener.h"
#include "ui/panels/WndMgr.h"
#include "ui/widgets/carousel/ScrollViewPro.h"

namespace {

using namespace UI;
using testing::ElementsAre;
using testing::IsEmpty;
using testing::SizeIs;

/// Starts the game for a player with one character, on the first of forty servers.
class AccountPanelsTest : public LoginTest {
protected:
    void SetUp() override {
        // The servers have to be in place before the game starts, because it learns of them from
        // the answer to its authentication.
        AccountBook::I().SetServers(FortyServers());
        Qelt::Localization::LocalizationMgr::Init();
        ASSERT_TRUE(StartAndPlay() && Settle());
    }

    template <class T>
    Ref<T> Shown() {
        // This is an EXPECT because an ASSERT cannot be used in a function that returns a value.
        // After a timeout the test goes on, and the result may be empty.
        EXPECT_TRUE(RunUntil([] { return WndMgr::Get<T>() && WndMgr::Get<T>()->IsShow(); }));
        RunSeconds(0.5);
        return WndMgr::Get<T>();
    }
    template <class T>
    Ref<T> Open(UIDataPtr data = nullptr) {
        WndMgr::Show<T>(data);
        return Shown<T>();
    }
    Ref<UIAccountSwitchBinding> OpenAccounts(bool isBinding) {
        const auto data = std::make_shared<AccountUIData>();
        // True opens the panel for linking a provider to the current account, false the one for
        // logging in with another.
        data->IsBinding = isBinding;
        return Open<UIAccountSwitchBinding>(data);
    }
    /// Clicks the object even if the game's screens cover it.
    static void Click(std::string_view path) {
        // The handler is invoked directly, without a pointer position. The path has to name an
        // existing object that has a PointerListener.
        const Ref<SceneObject> object = Scenes::Find(path);
        object->GetComponent<Qelt::PointerListener>()->onClick().Invoke(object, {});
    }
    void Confirm(std::string_view path) {
        Click(path);
        // The click has to open a message box first, whose green button then confirms the choice.
        // A failed ASSERT leaves only this method, not the test that called it.
        ASSERT_TRUE(BoxOpens());
        RunSeconds(0.5);
        Click("ButtonGroup/BtnGreenM1");
    }
    static std::string LabelAt(std::string_view path) { return Scenes::Find(path)->GetComponent<Text>()->GetText(); }
    bool Toasts(const std::string& text) {
        // Polls every running Text for exactly this string, so a label elsewhere on the screen
        // with the same text would count as well.
        return RunUntil([&] {
            return std::ranges::any_of(Scenes::RunningComponents(), [&](const Ref<Component>& component) {
                return component.As<Text>() && component.As<Text>()->GetText() == text;
            });
        });
    }

    void CreateCharactersOn(std::initializer_list<int32_t> serverIds) {
        // The characters are added to the logged-in player's account directly in the server's
        // book. The game does not know of them until it authenticates again, so callers restart it
        // afterwards.
        const cspb::AuthAck& auth = *login.NowAuthAck();
        for (const int32_t id : serverIds) {
            AccountBook::I().Create({.accessToken = auth.accessToken,
                                     .name = "on" + std::to_string(id),
                                     .accountID = auth.accountID,
                                     .serverID = id});
        }
    }
    void RestartUntilRoleSelection() {
        // Has to be set before the start so that the login stops at the developer panel, whose
        // green button leads to the role list.
        MainConfig::I->developerModel = true;
        Start();
        Shown<UILoginDeveloper>();
        Click("board_full/BtnGreenM1");
        Shown<UIRoleSwitch>();
    }
    /// Waits for the login that follows a choice, and expects that the panels are closed.
    void ExpectPlayAs(int64_t playerId) {
        // Waits for the old stage to end first. Otherwise the next line could be satisfied at once
        // by the game that was running before the choice.
        ASSERT_TRUE(RunUntil([] { return !GSSwitchMgr::IsCurrentStageGamePlay(); }));
        ASSERT_TRUE(Reaches<GSDemoGamePlay>() && Settle());
        EXPECT_EQ(Logic::LPlayer::I().PlayerID, playerId);
        EXPECT_FALSE(Scenes::Find("Animation/TitlPanel"));
        EXPECT_FALSE(WndMgr::IsShowCommonBluredBackground());
    }

    LoginMgr& login = LoginMgr::I();
};

TEST_F(AccountPanelsTest, DeveloperChoosesFromCharactersSortedByServer) {
    // Created out of order on purpose: the list sorts by server, two characters to a row. The
    // player's own on server 1 comes first, then server 2 in the second half of row one, and
    // server 9 starts row two.
    CreateCharactersOn({9, 2});
    RestartUntilRoleSelection();
    EXPECT_EQ(LabelAt("Roles1/Account2/Txt/Grid/Alliance"), "#2 Coconut Cove");
    EXPECT_EQ(LabelAt("Roles2/Account1/Txt/Grid/PlayerName"), "on9");
    EXPECT_EQ(LabelAt("Roles2/Account1/Txt/Grid/CityLevel"), "Level 8");
    EXPECT_FALSE(Scenes::Find("Roles2/Account2"));
    EXPECT_EQ(login.GetCacheAccounts().at(1)->serverid, 2);

    Confirm("Roles2/Account1");
    // Player numbers follow the order of creation, so the character on server 9 is the second one
    // although it is listed third.
    ExpectPlayAs(kFirstPlayer + 1);
    EXPECT_THAT(server->Received<cspb::AuthReq>(), SizeIs(2));
}

TEST_F(AccountPanelsTest, RoleListReappearsAfterTheServerListAndClosingItLogsInTheUsualCharacter) {
    CreateCharactersOn({2});
    RestartUntilRoleSelection();
    const Ref<UIBase> roles = WndMgr::Get<UIRoleSwitch>();
    // Goes there and back twice, since the role list has to return each time and not just after
    // the first visit.
    for (int time = 0; time < 2; ++time) {
        Click("Roles2/AccountCreate");
        Shown<UISeverSwitch>();
        EXPECT_FALSE(roles->IsShow());
        Click("TitlPanel/BtnClose");
        EXPECT_TRUE(roles->IsShow() && WndMgr::IsShowCommonBluredBackground());
    }
    // Closing the list without a choice continues with the usual character, not with the one added
    // on server 2.
    WndMgr::Hide<UIRoleSwitch>();
    ExpectPlayAs(kFirstPlayer);
}

TEST_F(AccountPanelsTest, ARestartedLoginClosesThePanelsWithoutAChoice) {
    RestartUntilRoleSelection();
    Open<UISeverSwitch>();
    Main::ReStart();
    Shown<UILoginDeveloper>();

    EXPECT_FALSE(WndMgr::Get<UIRoleSwitch>() || WndMgr::Get<UISeverSwitch>());
    // Panels that a restart closes must not count as closed by the player, which would log in the
    // usual character.
    EXPECT_THAT(server->Received<cspb::CharacterLoginReq>(), IsEmpty());
}

TEST_F(AccountPanelsTest, AReconnectionKeepsTheBackgroundOfAnOpenPanel) {
    RunSeconds(0.5);  // Until the home screen is open.
    OpenAccounts(/*isBinding=*/true);
    ASSERT_TRUE(WndMgr::IsShowCommonBluredBackground());
    SwitchServerOff();
    // The offline stage has to be reached before the server returns, or there would be no
    // reconnection to test.
    ASSERT_TRUE(Reaches<GSDemoOfflinePlay>());
    SwitchServerOn();
    EventMgr::FireEvent(TEventType::ApplicationResume);
    ASSERT_TRUE(Reaches<GSDemoGamePlay>());
    RunSeconds(0.5);
    EXPECT_TRUE(WndMgr::IsShowCommonBluredBackground());
}

TEST_F(AccountPanelsTest, ARecycledRowShowsOnlyItsNewEntries) {
    std::vector<CharacterPtr>& characters = login.CacheAccounts.Account_List;
    for (int32_t id = 2; id <= 41; ++id) {
        // The long name with an unclosed tag also checks that names are shown as plain text and
        // not read as markup.
        const std::string name = id == 2 ? "<b>" + std::string(10'000, 'x') : "other";
        // The entries go straight into the cached list, which makes 41 characters with the
        // player's own, far more than the rows in view.
        characters.push_back(
            std::make_shared<CharacterData>(CharacterData{.username = name, .serverid = id, .playerid = id}));
    }
    const Ref<ScrollArea> area = Open<UIRoleSwitch>()->gameObject()->GetComponentBelow<ScrollArea>(Among::All);
    // Counts only active objects, so parts that a reused row has switched off are left out.
    const auto count = [&](const std::string& name) {
        return std::ranges::count(area->content->Owner().GetComponentsBelow<UiRect>(Among::Active), name,
                                  [](const Ref<UiRect>& rect) { return rect->Owner().Name(); });
    };
    area->SetNormalizedPosition(1, 0);
    // The rows are filled again only when a frame runs, so the counts would be outdated without
    // it.
    RunFrame();
    // The last row has the entry for a new character and no mark for the own one; at the top it is
    // the reverse. A reused row that kept its former parts would raise one of the zeros.
    EXPECT_EQ(std::pair(count("AccountCreate"), count("Own")), std::pair(1L, 0L));
    area->SetNormalizedPosition(1, 1);
    RunFrame();
    EXPECT_EQ(std::pair(count("AccountCreate"), count("Own")), std::pair(0L, 1L));

    EXPECT_TRUE(Scenes::Find("Roles1/Account1/Toggle")->GetComponent<Toggle>()->IsOn());
    EXPECT_EQ(LabelAt("Roles1/Account1/Txt/Grid/CityLevel"), "");
    EXPECT_THAT(LabelAt("Roles1/Account2/Txt/Grid/PlayerName"), testing::StartsWith("<b>xxx"));
    // Choosing the character already being played does nothing, so no confirmation is asked.
    Click("Roles1/Account1");
    EXPECT_FALSE(WndMgr::Get("UIMsgBox"));
}

TEST_F(AccountPanelsTest, OwnAndUnavailableServersAreRefusedButNotAFullOne) {
    Open<UIRoleSwitch>();
    Open<UISeverSwitch>();
    EXPECT_EQ(LabelAt("Continent/Cont/Text"), "Banana Bay");
    // The dots show the state of a server: here green is the player's own, red a full one and grey
    // one that is asleep.
    for (const char* dot : {"Servers1/Server_1/Point_green", "Servers2/Server_1/Point_yellow",
                            "Servers3/Server_1/Point_red", "Servers7/Server_1/Point_grey"})
        EXPECT_TRUE(Scenes::Find(dot)) << dot;

    Click("Servers1/Server_1");
    EXPECT_TRUE(Toasts("You already have a character on this server."));
    Click("Servers7/Server_1");
    EXPECT_TRUE(Toasts("This server is asleep. Try another one."));
    EXPECT_FALSE(WndMgr::Get("UIMsgBox"));

    // A full server is still offered. Confirming creates the account's second character there, and
    // the heading then names that server's continent.
    Confirm("Servers3/Server_1");
    ExpectPlayAs(kFirstPlayer + 1);
    Open<UISeverSwitch>();
    EXPECT_EQ(LabelAt("Continent/Cont/Text"), "Peel Street");
}

TEST_F(AccountPanelsTest, TheServerListShowsAllServersOfTheLastAuthentication) {
    // A very long list, an empty one and a short one follow each other, so leftovers of a longer
    // list would show. Both filled lists have an odd count, which leaves the second half of the
    // last row empty: 5 servers give (5 + 1) / 2 = 3 rows, and the third has only #5.
    for (const int32_t count : {5001, 0, 5}) {
        cspb::AuthAck auth;
        for (int32_t id = 1; id <= count; ++id) auth.servers.push_back({.serverID = id, .name = "s"});
        login.SetAuthData(auth);
        const auto list = Open<UISeverSwitch>()->gameObject()->GetComponentBelow<ScrollViewPro>(Among::All);
        // Each opening starts at angle 0, even though the pass before moved the list to its last
        // row.
        EXPECT_EQ(list->Angle(), 0);
        ASSERT_EQ(list->maxNum(), (count + 1) / 2);
        list->set_index(list->maxNum());
        if (const std::string last = "Servers" + std::to_string(list->maxNum()); count > 0) {
            EXPECT_EQ(LabelAt(last + "/Server_1/name"), Format("#{0} s", count));
            EXPECT_FALSE(Scenes::Find(last + "/Server_2"));
        }
        WndMgr::Hide<UISeverSwitch>();
        EXPECT_FALSE(WndMgr::IsShowCommonBluredBackground());
    }
}

TEST_F(AccountPanelsTest, UnsentChangesOfACharacterAreKeptUntilItsNextLogin) {
    // One object serves whichever character is logged in, so its contents change with each switch
    // while the reference stays valid.
    Game::Data::ServerGameData& save = Game::Data::GameData::I().ServerData();
    save.UpdateFlashcardCost(/*type=*/0, 111);
    Open<UISeverSwitch>();
    Confirm("Servers1/Server_2");
    ExpectPlayAs(kFirstPlayer + 1);
    // The new character starts from 0, so the 111 of the first one has not leaked into it.
    EXPECT_EQ(save.GetFlashcardCost(), 0);
    save.UpdateFlashcardCost(/*type=*/0, 222);

    for (const auto& [half, player, count] :
         {std::tuple("Account1", kFirstPlayer, 111), {"Account2", kFirstPlayer + 1, 222}}) {
        Open<UIRoleSwitch>();
        Confirm(std::string("Roles1/") + half);
        ExpectPlayAs(player);
        EXPECT_EQ(save.GetFlashcardCost(), count);
        // The login has also brought the change to the server, whose record now has the same cost
        // as the game.
        EXPECT_EQ((*Game::Data::SaveText::Read(AccountBook::I().RecordOf(player)))->FlashcardCost, count);
    }
}

TEST_F(AccountPanelsTest, ABoundProviderAndTheDeviceLogInTheSameAccount) {
    TestFacebook::Install();
    SDK::I().Init();
    OpenAccounts(/*isBinding=*/true);
    Click("Cont1/LoginMain/facebook");
    ASSERT_TRUE(Toasts("Binding Success!!!"));
    Click("Cont1/LoginMain/facebook");
    // Leaves time for a second request to arrive, so that the count of one below means that
    // clicking a linked provider sends nothing.
    ASSERT_TRUE(Settle());
    EXPECT_THAT(server->Received<cspb::AccountLinkReq>(), SizeIs(1));
    EXPECT_EQ(LabelAt("Cont1/LoginMain/facebook/Text"), "Linked");
    EXPECT_FALSE(log.Contains(TestFacebook::kToken) || log.Contains(TestFacebook::kUserId));

    WndMgr::Hide<UIAccountSwitchBinding>();
    OpenAccounts(/*isBinding=*/false);
    // The device entry is absent while the player is logged in by device, and it is there to click
    // after the login through Facebook.
    EXPECT_FALSE(Scenes::Find("LoginMain/local"));
    Click("Cont2/LoginMain/facebook");
    ExpectPlayAs(kFirstPlayer);
    EXPECT_THAT(LoginMgr::Account_BindingTypes, ElementsAre("anonymous", "facebook"));

    OpenAccounts(/*isBinding=*/false);
    Click("LoginMain/local");
    ExpectPlayAs(kFirstPlayer);
    std::vector<std::string> kinds;
    for (const cspb::AuthReq& request : server->Received<cspb::AuthReq>()) kinds.push_back(request.userType);
    // The first login and the last both go by device, which the server sees as "anonymous".
    EXPECT_THAT(kinds, ElementsAre("anonymous", "facebook", "anonymous"));
}

TEST_F(AccountPanelsTest, BindingAnswersMatchTheirRequestsAndARefusalBindsNothing) {
    TestFacebook::Install();
    SDK::I().Init();
    // Another account takes this Facebook user first, so the server has to refuse the link.
    AccountBook::I().Authenticate({.userType = "facebook", .userName = TestFacebook::kUserId});
    const Ref<UIAccountSwitchBinding> panel = OpenAccounts(/*isBinding=*/true);
    Click("Cont1/LoginMain/facebook");
    EXPECT_TRUE(Toasts("Binding fail:ErrCodeEntityIsNotBelongToYou"));
    // An empty answer means success, but the refused request is no longer waiting for one, so
    // nothing is bound.
    panel->OnBindingAck({});
    EXPECT_THAT(LoginMgr::Account_BindingTypes, ElementsAre("anonymous"));

    // The server stays silent, so the request remains open until the test answers it by hand.
    server->Ignore<cspb::AccountLinkReq>();
    Click("Cont1/LoginMain/facebook");
    // This provider fails in its SDK before any request is sent. It must not take the place of the
    // waiting one: the first answer binds facebook, and the second finds nothing left to bind.
    Click("Cont1/LoginMain/qq");
    EXPECT_TRUE(Toasts("Binding fail From 3rdSDK"));
    panel->OnBindingAck({});
    panel->OnBindingAck({});
    EXPECT_THAT(LoginMgr::Account_BindingTypes, ElementsAre("anonymous", "facebook"));
}

}  // namespace
