// The tour of all screens, played by the real program.

#include <gmock/gmock.h>

#include "base/Json.h"
#include "game/save/SaveText.h"
#include "tests/support/RunningProgram.h"

namespace {

/// One run on a copy of the tour's save folder.
class GameTour {
public:
    GameTour(const char* size, const std::string& language) {
        std::filesystem::copy(InScripts("saves/level37"), folder_ / "save");
        std::string settings = folder_.Read("save/settings.json");
        settings.insert(settings.find('{') + 1, R"("LOCALIZATION_LANGUAGE_PLAYER_SETTING": ")" + language + "\",");
        folder_.Write("save/settings.json", settings);
        program_.emplace(folder_, std::vector<std::string>{"--size", size, "--script", InScripts("game_tour.txt")});
    }

    void ExpectAllDone() {
        ASSERT_EQ(program_->Status(), 0) << program_->Log();
        EXPECT_THAT(program_->Log(), testing::Not(testing::ContainsRegex("\\[(Error|Exception)\\]")));

        const Json settings = *Json::Parse(folder_.Read("save/settings.json"));
        const cspb::SyncData record = **Game::Data::SaveText::Read(settings["Vt6_Game_Server_Data"].AsString());
        EXPECT_EQ(record.CurrentLevel, 38);
        EXPECT_EQ(record.FlashcardCount, 3);
        EXPECT_EQ(record.WatchAdsCount, 1);
        EXPECT_EQ(record.DiamondResCount, 300 + 20 - 40 - 200);
        // Swapped, exchanged for a card, moved, merged on the board and merged from the bag.
        for (const auto& [cell, armyId] :
             {std::pair{2, 104005}, {17, 103001}, {18, 108003}, {19, 105003}, {25, 109003}})
            EXPECT_EQ(record.Formation.at(cell).ArmyId, armyId) << "on cell " << cell;
    }

private:
    TemporaryFolder folder_;
    std::optional<RunningProgram> program_;
};

class GameTourTest : public testing::TestWithParam<const char*> {};

// The script mostly waits, so the two languages run side by side.
TEST_P(GameTourTest, EndsWithAVictoryInBothLanguages) {
    GameTour english(GetParam(), "EnCfg");
    GameTour chinese(GetParam(), "ChCfg");
    english.ExpectAllDone();
    chinese.ExpectAllDone();
}

INSTANTIATE_TEST_SUITE_P(ScreenShapes, GameTourTest, testing::Values("180x320", "180x400", "240x320"));

}  // namespace
