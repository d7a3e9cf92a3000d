#include "developer/operations/TestOp.h"

#include "app/stages/GSDemoOfflinePlay.h"
#include "base/Format.h"
#include "developer/overlay/panels/VisibilityPanels.h"
#include "game/save/GameData.h"
#include "game/save/SaveText.h"
#include "game/screens/bars/UIMain.h"
#include "tests/support/game_server/LoginTest.h"
#include "ui/panels/WndMgr.h"

namespace {

class LifeCycleWitness final : public Component {
public:
    std::vector<std::string>* heard = nullptr;

private:
    void WhenApplicationPaused(bool paused) override {
        heard->push_back(Format("{0} paused {1}", Owner().Name(), paused));
    }
    void WhenApplicationFocused(bool focused) override {
        heard->push_back(Format("{0} focused {1}", Owner().Name(), focused));
    }
};

using TestOpMessages = EngineTest;

TEST_F(TestOpMessages, AllActiveObjectsGetAMessageBeforeTheNextIsSent) {
    std::vector<std::string> heard;
    for (const std::string name : {"A", "Inactive", "B"}) {
        const Ref<SceneObject> object = SceneObject::Create(name);
        object->AddComponent<LifeCycleWitness>()->heard = &heard;
        object->SetActive(name != "Inactive");
    }
    const auto operations = SceneObject::Create("Buttons")->AddComponent<TestOp>();
    operations->CallOperation("SendEnterBackgroundMessage");
    operations->CallOperation("SendEnterFoegroundMessage");
    operations->CallOperation("SendApplicationPauseMessage", false);
    EXPECT_THAT(heard, testing::ElementsAre("A paused True", "B paused True", "A focused False", "B focused False",
                                            "A focused True", "B focused True", "A paused False", "B paused False",
                                            "A paused False", "B paused False"));
}

using TestOpOnTheLink = LoginTest;

TEST_F(TestOpOnTheLink, DisconnectsReconnectsAndSavesTheRecord) {
    const auto operations = SceneObject::Create("Buttons")->AddComponent<TestOp>();
    const auto levelOnServer = [] {
        return Game::Data::SaveText::Read(AccountBook::I().RecordOf(kFirstPlayer))
            ->value_or(cspb::SyncData())
            .CurrentLevel;
    };
    ASSERT_TRUE(StartAndPlay() && Settle());

    operations->CallOperation("Disconnect");
    ASSERT_TRUE(Reaches<GSDemoOfflinePlay>());
    ASSERT_TRUE(RunUntil([&] { return server->OpenLinks() == 0; }));

    operations->CallOperation("Reconnect");
    ASSERT_TRUE(Reaches<GSDemoGamePlay>() && Settle());
    EXPECT_EQ(server->OpenLinks(), 1u);

    Game::Data::GameData::I().ServerData().UpdateCurrentLevelData(7);
    ASSERT_TRUE(Settle());
    ASSERT_NE(levelOnServer(), 7);
    operations->CallOperation("SaveData");
    ASSERT_TRUE(Settle() && Settle());
    EXPECT_EQ(levelOnServer(), 7);
}

TEST_F(TestOpOnTheLink, AHiddenMainScreenStaysHiddenAfterReconnecting) {
    ASSERT_TRUE(StartAndPlay());
    const auto screen = std::make_shared<UI::UIData>();
    screen->gameObject = SceneObject::Create("City");
    UI::WndMgr::AddProxy<UI::UIMain>("UIMain", screen);
    const Ref<SceneObject> tools = SceneObject::Create("Tools");
    const auto panel = tools->AddComponent<Qelt::TechArtTool::UIDebugUI>();
    panel->ForceState(false);

    tools->AddComponent<TestOp>()->Disconnect();
    ASSERT_TRUE(Reaches<GSDemoOfflinePlay>());
    tools->GetComponent<TestOp>()->Reconnect();
    ASSERT_TRUE(Reaches<GSDemoGamePlay>());
    EXPECT_FALSE(screen->gameObject->IsActiveItself());
    panel->ForceState(true);
    EXPECT_TRUE(screen->gameObject->IsActiveItself());
}

}  // namespace
