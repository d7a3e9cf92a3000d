#include "engine/storage/Settings.h"
#include "tests/support/game/GameTest.h"

namespace {

using FailedSaveTest = GameTest;

TEST_F(FailedSaveTest, ThePlayerIsWarnedOnce) {
    // The game saves after some seconds of game time, on another thread, which may be slow.
    const auto becomesTrue = [this](const auto& condition) { return PlayUntil(condition) || RunUntil(condition); };
    Start(SavedGame());
    ASSERT_TRUE(Settings::Open(persistentFolder / "settings.json"));
    // A folder with the name of the temporary file makes every write fail, like a full disk.
    persistentFolder.Write("settings.json.draft~/in-the-way", "");
    Settings::SetInt("gold", 1);
    ASSERT_TRUE(becomesTrue([] { return Shows("UIMsgBox"); }));
    EXPECT_EQ(TextAt("UIMsgBox/Root/Content"), "Your progress cannot be saved.\nIs the disk full?");

    Tap("UIMsgBox/Root/Button");
    ASSERT_TRUE(PlayUntil([] { return !Shows("UIMsgBox"); }));
    const int failures = log.Count("The settings were not saved");
    Settings::SetInt("gold", 2);
    ASSERT_TRUE(becomesTrue([&] { return log.Count("The settings were not saved") > failures; }));
    Play(2);
    EXPECT_FALSE(Shows("UIMsgBox"));
}

}  // namespace
