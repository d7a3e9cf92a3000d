/*
 * Runs the commands of the developer window by their titles and checks their effect on the stored
 * record, then checks who can open that window and which rows the jump gate lets through. The
 * commands are called directly from the game's list, without opening the window.
 */
#include "core/MainConfig.h"
#include "foundation/config/rows/CJumpCfg.h"
#include "foundation/storage/GamePlayerPrefs.h"
#include "game/progress/ClientJumpMgr.h"
#include "tests/support/game/GameTest.h"

namespace {

class DeveloperCommandsTest : public GameTest {
protected:
    // Searches all groups and runs the first command with this title. A title that is not found
    // fails the test, so a renamed command cannot be skipped unnoticed.
    void Run(std::string_view title) {
        for (const auto& [group, commands] : game.GMData().gmInfo) {
            const auto command = std::ranges::find(commands, title, &Game::Data::GMGameData::GMItem::title);
            if (command != commands.end()) return command->callBack(nullptr, PointerEvent());
        }
        FAIL() << title;
    }
};

TEST_F(DeveloperCommandsTest, EachCommandDoesWhatItsTitleSays) {
    Start(SavedGame{});
    for (const char* title :
         {"充值金币100", "充值金币1000", "充值金币10000", "充值钻石100", "充值钻石10000", "跳到100关"}) {
        Run(title);
    }
    // The gold commands add up, 100 + 1000 + 10000, and so do the diamond commands, 100 + 10000.
    EXPECT_EQ(StoredRecord().GoldResCount, 11'100);
    EXPECT_EQ(StoredRecord().DiamondResCount, 10'100);
    EXPECT_EQ(StoredRecord().CurrentLevel, 100);

    Run("测试飞金币");
    EXPECT_TRUE(Shows("FlyRoot/ui_baoxiang_jinbi(Clone)"));
    Run("主动同步服务器存档数据");
    Run("清除缓存");
    EXPECT_FALSE(GamePlayerPrefs::HasKey(GamePlayerPrefs::Game_Server_Data));
    Run("清除服务器存档数据");
    // Changes the currency after the record was cleared and lets six seconds pass: the machine
    // must still count as new afterwards.
    Run("充值钻石1000");
    Play(6);
    EXPECT_TRUE(game.ServerData().IsNewMachine());
    EXPECT_THAT(log.Texts(LogLevel::Exception), testing::IsEmpty());
}

TEST_F(DeveloperCommandsTest, OnlyADeveloperCanOpenTheWindow) {
    Start(SavedGame{});
    // The refused case comes first, since a window opened by the developer would still be showing.
    for (const bool isDeveloper : {false, true}) {
        MainConfig::I->developerModel = isDeveloper;
        Tap(PointOf("CommonTopBar/Root/Gold/Img"));
        Play(1);
        EXPECT_EQ(Shows("UIGmWindow"), isDeveloper);
    }
}

class JumpGateTest : public GameTest {};

TEST_F(JumpGateTest, OpensForRowsUpToLevel100) {
    Start(SavedGame{});
    int actions = 0;
    ClientJumpMgr::I().jumpDic["Shop"]["action"] = [&](const auto&) { ++actions; };
    // Each pass puts another row under id 9. Level 100 runs the action, 101 shows the row's own
    // text, and -1 is refused with an error in the log.
    for (const auto& [level, opens] : {std::pair("100", true), {"-1", false}, {"101", false}}) {
        Cfg::C::CJumpCfg::Storage().PutRow({"9", "", "", "Shop", level, "", "Not yet", ""});
        EXPECT_EQ(ClientJumpMgr::I().Jump(9), opens) << level;
    }
    EXPECT_EQ(actions, 1);
    EXPECT_EQ(Toast(), "Not yet");
    EXPECT_THAT(log.Errors(), testing::ElementsAre("配置表不允许配置开放等级小于0"));
}

}  // namespace
