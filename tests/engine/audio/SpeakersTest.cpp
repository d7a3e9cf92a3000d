/*
 * Opens the real sound output with OpenAL Soft's wave driver, which writes to a file instead of a
 * device. The environment variables must be set before `Speakers::Open`, because the library reads
 * them when it starts up. One test finds the sound in the written file, the other leaves the
 * driver without a file.
 */
#include "engine/audio/Speakers.h"

#include <gmock/gmock.h>

#include "tests/support/LogRecorder.h"
#include "tests/support/ShippedSound.h"
#include "tests/support/TemporaryFolder.h"
#include "tests/support/WaitUntil.h"

namespace {

TEST(Speakers, ADamagedSoundIsLoggedAndTheNextOnePlays) {
    const LogRecorder log;
    const TemporaryFolder folder;
    const auto settings = folder.Write("device.conf", "[wave]\nfile = " + (folder / "heard.wav").string() + "\n");
    setenv("ALSOFT_CONF", settings.c_str(), /*replace=*/1);
    setenv("ALSOFT_DRIVERS", "wave", /*replace=*/1);

    Speakers::Open();
    Speakers::Play(SharedBytes::Own(ToBytes("noise")), {});
    Speakers::Play(ShippedSound("main_music"), {});
    constexpr size_t kPastTheHeader = 256;
    // The header has bytes other than zero, so the search starts behind it. A file that is still
    // too short counts as silent, and the wait goes on.
    EXPECT_TRUE(WaitUntil(
        [&] { return folder.Read("heard.wav").find_first_not_of('\0', kPastTheHeader) != std::string::npos; }));
    Speakers::Close();
    EXPECT_THAT(log.Errors(), testing::ElementsAre(testing::HasSubstr("not an Ogg Vorbis file")));
}

TEST(Speakers, WithoutADeviceCallsDoNothing) {
    const LogRecorder log;
    setenv("ALSOFT_DRIVERS", "wave", /*replace=*/1);  // This driver cannot open without an output file.

    Speakers::Open();
    const Speakers::VoiceId voice = Speakers::Play(ShippedSound("click"), {});
    Speakers::Adjust(voice, {.paused = true});
    Speakers::Close();
    EXPECT_EQ(log.Count("No sound device"), 1);
    EXPECT_THAT(log.Errors(), testing::IsEmpty());
}

}  // namespace
