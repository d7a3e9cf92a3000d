/*
 * Starts the program as a child process and judges it from outside, by its exit status, its log
 * and the files it leaves. The status is 0 after a normal end, 1 when a script fails and 2 when
 * the start fails. Each test has its own temporary folder, in which the program finds the relative
 * paths of its arguments and keeps its save folder.
 */
#include <gmock/gmock.h>
#include <sys/stat.h>

#include <csignal>
#include <fstream>

#include "tests/support/RunningProgram.h"

namespace {

using testing::ContainsRegex;
using testing::HasSubstr;
using testing::MatchesRegex;
using testing::Not;

class ProgramTest : public testing::Test {
protected:
    TemporaryFolder folder;
};

TEST_F(ProgramTest, QuitsAfterTheGivenTimeWithoutErrors) {
    RunningProgram program(folder, {"--for", "0.1"});
    EXPECT_EQ(program.Status(), 0);
    EXPECT_THAT(program.Log(),
                ContainsRegex("[0-9]{4}-[0-9]{2}-[0-9]{2} [0-9:]{8},[0-9]{3} \\[Log\\]: Muster .* started\n"));
    EXPECT_THAT(program.Log(), Not(ContainsRegex("\\[(Error|Exception)\\]")));
}

TEST_F(ProgramTest, HelpListsOptionsAndScriptCommands) {
    RunningProgram program(folder, {"--help"});
    EXPECT_EQ(program.Status(), 0);
    EXPECT_THAT(program.Output(), AllOf(HasSubstr("--size WxH"), HasSubstr("until TEXT")));
}

TEST_F(ProgramTest, AFailedStartPrintsOneLineAndHasStatus2) {
    folder.Write("broken.json", "{");
    folder.Write("trusting.json", R"({"ca_file": "missing.pem"})");
    // Writing a file below settings.json turns that name into a folder, which cannot be read as
    // settings.
    folder.Write("unreadable/settings.json/a-folder-in-its-place", "");
    // Each fault is the text the message must quote. Values are tried both as a separate argument
    // and after an equals sign. "0x99999" is a width of 0, not a hexadecimal number, and
    // "broken.json/save" cannot be created because broken.json is a file.
    const std::pair<std::vector<std::string>, const char*> cases[] = {
        {{"--fast"}, "--fast"},
        {{"--hidden=yes"}, "no value"},
        {{"--for"}, "needs a value"},
        {{"--for", "nan"}, "nan"},
        {{"--for=-1"}, "-1"},
        {{"--size", "720"}, "720"},
        {{"--size", "0x99999"}, "0x99999"},
        {{"--config", "broken.json"}, "broken.json"},
        {{"--config", "trusting.json"}, "missing.pem"},
        {{"--script", "missing.txt"}, "missing.txt"},
        {{"--data", "nowhere"}, "nowhere"},
        {{"--save", "broken.json/save"}, "broken.json/save"},
        {{"--save", "/proc"}, "cannot be written"},
        {{"--save", "unreadable"}, "unreadable/settings.json"},
        {{"--scene", "Atlantis"}, "Atlantis"},
        {{"--scene", "Boot"}, "Boot"},
    };
    for (const auto& [arguments, fault] : cases) {
        RunningProgram program(folder, arguments);
        EXPECT_EQ(program.Status(), 2) << fault;
        // The pattern has to match the whole log, so a second line would fail the test.
        EXPECT_THAT(program.Log(), AllOf(MatchesRegex("muster: [^\n]+\n"), HasSubstr(fault)));
    }
}

TEST_F(ProgramTest, ASaveFolderIsLockedUntilItsProgramEnds) {
    // Without --for this one keeps running, and so keeps the lock, until it is killed below.
    RunningProgram first(folder, {"--size", "90x160"});
    ASSERT_TRUE(first.AwaitLog(" started"));
    RunningProgram second(folder, {"--for", "0"});
    EXPECT_EQ(second.Status(), 2);
    EXPECT_THAT(second.Log(), MatchesRegex("muster: [^\n]+already running[^\n]+\n"));

    first.Kill();
    // The same folder must be usable at once, so the lock has to go with the process that held it.
    EXPECT_EQ(RunningProgram(folder, {"--size", "90x160", "--for", "0"}).Status(), 0);
}

TEST_F(ProgramTest, TheExitStatusIsTheResultOfTheScript) {
    const std::tuple<const char*, int, const char*> cases[] = {
        {"# A visit\r\nuntil started\r\nbackground\r\nforeground\r\nshot seen.png\r\nquit\r\ntap Nobody", 0, "started"},
        {"wait 0\n\ntap Nobody\nquit", 1, "script line 3 (tap Nobody)"},
        {"wait 0\nwait soon", 1, "script line 2 (wait soon)"},
    };
    for (const auto& [script, status, logged] : cases) {
        RunningProgram program(folder, {"--size", "90x160", "--script", folder.Write("script", script)});
        EXPECT_EQ(program.Status(), status) << script;
        EXPECT_THAT(program.Log(), HasSubstr(logged));
    }
    // The first script's picture lands in the save folder, although the script names no folder.
    EXPECT_THAT(folder.Read("save/seen.png"), testing::StartsWith("\x89PNG"));
}

TEST_F(ProgramTest, AHiddenScreenHasTheGivenSizeEvenAtLowQuality) {
    folder.Write("save/settings.json", R"({"GameQuality": 0})");
    // The point lies just inside 900x900. On a screen made smaller for low quality it would be
    // outside, and the tap would fail the script.
    const std::string script = folder.Write("script", "until started\ntap 890 890\nquit");
    EXPECT_EQ(RunningProgram(folder, {"--size", "900x900", "--script", script}).Status(), 0);
}

TEST_F(ProgramTest, SignalsQuitTheProgramNormally) {
    for (const int signal : {SIGINT, SIGTERM}) {
        RunningProgram program(folder, {});
        ASSERT_TRUE(program.AwaitLog("started"));
        program.Signal(signal);
        EXPECT_EQ(program.Status(), 0);
    }
}

TEST_F(ProgramTest, ASignalDuringTheStartSkipsTheRemainingSteps) {
    // A pipe in place of the config file holds the program at a known point of its start, where
    // the signal can be sent without a race.
    ASSERT_EQ(mkfifo((folder / "config").c_str(), 0600), 0);
    RunningProgram program(folder, {"--config", "config"});
    {
        std::ofstream config(folder / "config");  // Blocks until the program opens the pipe.
        program.Signal(SIGTERM);
        // The program can read on only after the signal was sent. The end of this block closes the
        // pipe, which ends the file for the reader.
        config << "{}";
    }
    EXPECT_EQ(program.Status(), 0);
    // An empty log means that not even the "started" line was reached.
    EXPECT_EQ(program.Log(), "");
}

TEST_F(ProgramTest, StartsWithDamagedSettings) {
    folder.Write("save/settings.json", "{\"cut");
    RunningProgram program(folder, {"--for", "0"});
    EXPECT_EQ(program.Status(), 0);
    // The unreadable text is kept beside the settings, so starting with new ones does not lose it.
    EXPECT_EQ(folder.Read("save/settings.json.damaged"), "{\"cut");
    EXPECT_THAT(program.Log(), ContainsRegex("\\[Error\\]: The settings are damaged [^\n]+\n  at [^ ]+ \\("));
}

}  // namespace
