// The real program plays the scripts of the player's panels.

#include <gmock/gmock.h>

#include "base/Strings.h"
#include "engine/storage/Folders.h"
#include "tests/support/RunningProgram.h"
#include "tests/support/WaitUntil.h"

namespace {

using testing::ContainsRegex;
using testing::HasSubstr;
using testing::Not;

// Gives each test one folder, in which every program that it runs finds the settings of the one
// before.
class PlayerPanelsToursTest : public testing::Test {
protected:
    /// Runs a script, which must succeed, and returns the log. All runs of a case share their settings.
    std::string Play(const std::string& script, std::vector<std::string> arguments) {
        arguments.insert(arguments.end(), {"--size", "270x480", "--script", script});
        RunningProgram program(folder, arguments);
        EXPECT_EQ(program.Status(), 0) << program.Log();
        return program.Log();
    }
    std::string StoredSettings() const { return folder.Read("save/settings.json"); }

    TemporaryFolder folder;
};

TEST_F(PlayerPanelsToursTest, AllPanelsOpenAndCloseTwiceAndTheMusicStaysOff) {
    const std::string log = Play(InScripts("player_panels_tour.txt"), {"--scene", "PlayerPanels"});
    EXPECT_THAT(log, Not(ContainsRegex("\\[(Error|Exception)\\]")));

    // A tap only finds active objects.
    const std::string findsItOff = "await Open/Settings\ntap Open/Settings\nawait Top/SfxClick\ntap Music/Off\n";
    EXPECT_THAT(StoredSettings(), HasSubstr(R"("Vt6_Music_Pre_Key":0)"));
    Play(folder.Write("script", findsItOff + "quit"), {"--scene", "PlayerPanels"});
}

TEST_F(PlayerPanelsToursTest, ADeveloperCreatesACharacterAndAPlayerChangesItWhilePlaying) {
    // The services use the same folder and keep running during all four runs below. The wait for
    // "Serving" keeps the first run from connecting too early.
    ChildProcess services({Folders::Program() / "muster-services", folder.Path()});
    ASSERT_TRUE(WaitUntil([&] { return Strings::Contains(services.Output(), "Serving"); })) << services.Log();

    // The order of the runs matters, because each continues with the roles and settings that the
    // earlier ones left. Their logs are joined so that the logins can be checked as one sequence.
    std::string log =
        Play(folder.Write("script", "until GSStage-Enter:GSDemoGamePlay\nquit"), {"--config", "config.json"});
    log += Play(InScripts("new_role.txt"), {"--config", "developer.json"});
    log += Play(InScripts("pick_role.txt"), {"--config", "developer.json"});
    log += Play(InScripts("account_tour.txt"), {"--config", "config.json", "--scene", "PlayerPanels"});

    std::vector<std::string> logins;
    for (const std::string_view line : Strings::Split(log, '\n')) {
        // The server's name follows the last colon, so a line that ends in "serverID:1:Treetop"
        // gives "Treetop".
        if (Strings::Contains(line, " serverID:")) logins.emplace_back(line.substr(line.rfind(':') + 1));
    }
    EXPECT_THAT(logins,
                testing::ElementsAre("Banana Bay", "Treetop", "Banana Bay", "Banana Bay", "Treetop", "Treetop"));
    // Only exceptions are ruled out here, while the first test also rejects logged errors.
    EXPECT_THAT(log, Not(HasSubstr("[Exception]")));
    EXPECT_THAT(StoredSettings(),
                testing::AllOf(HasSubstr("Vt6_Game_Server_Data_2001"), HasSubstr(R"(Owner":"2002")")));
}

}  // namespace
