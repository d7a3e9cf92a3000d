/*
 * Runs a streaming game with two watcher processes, one after the other. Each watcher prints the
 * path of a picture that it has saved, and the test reads and decodes that file. The first watcher
 * is killed after its first picture. The second must still receive changing pictures, and SIGTERM
 * must then end both the game and this watcher with status 0.
 */
#include <gmock/gmock.h>

#include <csignal>

#include "engine/graphics/assets/PictureFile.h"
#include "engine/storage/Files.h"
#include "tests/support/StreamingProgram.h"

namespace {

Picture NextSavedPicture(ChildProcess& watcher) {
    const Result<Bytes> file = Files::Read(watcher.ReadLine());
    if (!file) throw std::runtime_error("The watcher has saved no picture: " + watcher.Log());
    return *PictureFile::Decode(*file);
}

/// Drags the map for longer than the time-out of a test, so the watchers' speed does not matter.
std::string DragToAndFro() {
    std::string steps;
    for (int round = 0; round < 200; ++round) steps += "drag 120 640 600 640 2.5\ndrag 600 640 120 640 2.5\n";
    return steps;
}

TEST(WatchScreen, ANewWatcherSavesPicturesAfterAnotherWasKilled) {
    StreamingProgram game(DragToAndFro());
    ASSERT_TRUE(game.program.AwaitLog("Streaming the screen on " + game.address + ":8010")) << game.program.Log();
    ChildProcess killed = game.Watch();
    ASSERT_EQ(NextSavedPicture(killed).Area(), (PixelRect{0, 0, 720, 1280}));
    killed.Kill();

    ChildProcess watcher = game.Watch();
    // The square lies in the centre of the 720 by 1280 picture: 260 + 100 = 360 and 540 + 100 =
    // 640. The loop below ends only when its content changes, so a frozen stream cannot pass.
    constexpr PixelRect kMiddle{260, 540, 200, 200};
    const Picture first = NextSavedPicture(watcher).Cut(kMiddle);
    while (NextSavedPicture(watcher).Cut(kMiddle) == first) continue;

    game.program.Signal(SIGTERM);
    EXPECT_EQ(game.program.Status(), 0);
    EXPECT_EQ(watcher.Status(), 0) << watcher.Log();
    EXPECT_THAT(game.program.Log(), testing::Not(testing::ContainsRegex("\\[(Error|Exception)\\]")));
}

}  // namespace
