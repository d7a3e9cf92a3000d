/*
 * Checks how GameSceneMgr changes scenes: one load at a time, with events at start, during
 * progress and at the end. The fixture provides two tiny scenes, told apart by their objects
 * "Grass" and "Sand", and writes every event into a list as text. Tests start a load, wait until
 * none is running and compare events, objects and the current scene.
 */
#include "core/scenes/GameSceneMgr.h"

#include "base/Format.h"
#include "core/tasks/CoroutineMgr.h"
#include "tests/support/EngineTest.h"

namespace {

using Qelt::GameSceneMgr;
using Qelt::SceneLoading;
using testing::Contains;
using testing::ElementsAre;
using testing::IsEmpty;

class GameSceneMgrTest : public EngineTest {
protected:
    GameSceneMgrTest() {
        AddContent("Scenes/Lawn.scene", R"({"children": [{"name": "Grass"}]})");
        AddContent("Scenes/Desert.scene", R"({"children": [{"name": "Sand"}]})");
        GameSceneMgr::Init();
        Record(GameSceneMgr::onSceneStartLoading(), "start");
        Record(GameSceneMgr::onSceneLoading(), "loading");
        Record(GameSceneMgr::onSceneLoaded(), "loaded");
    }

    void Record(Qelt::SceneLoadingEvent& event, const char* name) {
        event.Add([this, name](const std::string& current, const std::string& target, float progress) {
            // Gives lines such as "start Lawn>Desert 0": event, current scene, target and
            // progress.
            events.push_back(Format("{0} {1}>{2} {3}", name, current, target, progress));
        });
    }

    // Static, so that listeners without a capture can call it.
    static bool Load(const std::string& scene, SceneLoading how = SceneLoading::InBackground) {
        return GameSceneMgr::LoadScene(scene, how, "", SceneMode::Additive);
    }

    void AwaitEnd() {
        ASSERT_TRUE(RunUntil([] { return !GameSceneMgr::IsLoading(); }));
    }

    std::vector<std::string> events;
};

TEST_F(GameSceneMgrTest, LoadsOneSceneAtATimeAndNeverTheCurrentOne) {
    EXPECT_TRUE(Load("Lawn"));
    EXPECT_FALSE(Load("Desert"));
    AwaitEnd();

    EXPECT_EQ(events.front(), "start >Lawn 0");
    EXPECT_THAT(events, Contains("loading >Lawn 0"));
    // The current scene has already changed when the end is announced.
    EXPECT_EQ(events.back(), "loaded Lawn>Lawn 1");
    EXPECT_TRUE(Scenes::Find("Grass") && !Scenes::Find("Sand"));

    events.clear();
    // Lawn is current, so the call succeeds without loading or sending events. Otherwise the next
    // call would be refused.
    EXPECT_TRUE(Load("Lawn"));
    EXPECT_TRUE(Load("Desert", SceneLoading::AtOnce));
    AwaitEnd();
    EXPECT_THAT(events, ElementsAre("start Lawn>Desert 0", "loaded Desert>Desert 1"));
}

TEST_F(GameSceneMgrTest, AnEmptyOrInvalidNameDoesNotBlockLaterLoads) {
    for (const SceneLoading how : {SceneLoading::AtOnce, SceneLoading::InBackground}) {
        EXPECT_FALSE(Load("", how));
        // The name is only found to be invalid after the load was accepted, hence true here and an
        // error in the log.
        EXPECT_TRUE(Load("Atlantis", how));
        AwaitEnd();
        EXPECT_EQ(GameSceneMgr::CurrentLevelScene(), "");
    }
    EXPECT_EQ(log.Count("LoadScene: there is no scene \"Atlantis\""), 2);

    Load("Lawn");
    AwaitEnd();
    EXPECT_EQ(GameSceneMgr::CurrentLevelScene(), "Lawn");
}

TEST_F(GameSceneMgrTest, AListenerMayLoadTheNextScene) {
    // Runs for Desert as well, but by then Desert is the current scene, so the chain ends there.
    GameSceneMgr::onSceneLoaded().Add([](const std::string&, const std::string&, float) { Load("Desert"); });
    Load("Lawn");
    AwaitEnd();

    EXPECT_EQ(GameSceneMgr::CurrentLevelScene(), "Desert");
    EXPECT_THAT(log.Errors(), IsEmpty());
}

TEST_F(GameSceneMgrTest, ACancelledSceneReplacesNothing) {
    void (*const cancels[])() = {GameSceneMgr::Init, Qelt::CoroutineMgr::StopAllCoroutines};
    for (const auto cancel : cancels) {
        // In Single mode a load that continued after its cancellation would remove Desert.
        GameSceneMgr::LoadScene("Lawn", SceneLoading::InBackground, "", SceneMode::Single);
        cancel();
        EXPECT_TRUE(Load("Desert", SceneLoading::AtOnce));
        // Gives the cancelled load time to show up, if it were still running.
        RunSeconds(1);
        EXPECT_TRUE(Scenes::Find("Sand") && !Scenes::Find("Grass"));
        EXPECT_EQ(GameSceneMgr::CurrentLevelScene(), "Desert");
    }
}

TEST_F(GameSceneMgrTest, ALoadStartedByAStartListenerContinues) {
    GameSceneMgr::onSceneStartLoading().Add([](const std::string&, const std::string& target, float) {
        // The condition stops the recursion, since the start of Desert calls this listener too.
        if (target == "Lawn") Load("Desert");
    });
    // The load begun by the listener takes over, so the outer one reports failure.
    EXPECT_FALSE(Load("Lawn"));
    AwaitEnd();

    EXPECT_EQ(events.back(), "loaded Desert>Desert 1");
    EXPECT_THAT(log.Errors(), IsEmpty());
}

}  // namespace
