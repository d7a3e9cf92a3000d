/*
 * Checks that settings survive restarts, damage, hand edits, failed writes and a killed process.
 * Each test works on a settings file in its own temporary folder and on the copy beside it, which
 * supplies values that the main file has lost. Set calls change only the state in memory until a
 * flush writes it, and opening the file again plays the part of a restart. Many tests therefore
 * set, flush, tamper with one or both files, reopen and then read.
 */
#include "engine/storage/Settings.h"

#include <gmock/gmock.h>
#include <sys/resource.h>
#include <sys/wait.h>
#include <unistd.h>

#include <thread>

#include "tests/support/LogRecorder.h"
#include "tests/support/TemporaryFolder.h"
#include "tests/support/WaitUntil.h"

namespace {

using testing::HasSubstr;

class SettingsTest : public testing::Test {
protected:
    SettingsTest() { Reopen(); }
    // Replaces the state in memory by what the files hold, so changes that were not flushed are
    // lost.
    void Reopen() { ASSERT_TRUE(Settings::Open(folder / "save/settings.json")); }

    TemporaryFolder folder;
    LogRecorder log;
};

TEST_F(SettingsTest, ValuesKeepTheirTypeAcrossARestart) {
    // The length is given because the text contains a zero character, which would otherwise end
    // it. The last character takes 3 bytes, which makes 8 + 3 = 11.
    const std::string awkward("\"line\"\n\0兵", 11);
    Settings::SetInt("integer", INT32_MIN);
    Settings::SetFloat("whole", 1);
    Settings::SetFloat("endless", HUGE_VALF);
    Settings::SetString(awkward, awkward);
    Settings::SetString("malformed", "\xFF");
    Settings::SetInt("deleted", 1);
    Settings::Delete("deleted");
    ASSERT_TRUE(Settings::Flush());
    Settings::SetInt("never flushed", 1);
    Reopen();

    EXPECT_EQ(Settings::GetInt("integer"), INT32_MIN);
    EXPECT_EQ(Settings::GetFloat("whole"), 1);
    // A float with a whole value must not come back as an integer, so the default is returned.
    EXPECT_EQ(Settings::GetInt("whole", 7), 7);
    EXPECT_EQ(Settings::GetFloat("endless"), HUGE_VALF);
    EXPECT_EQ(Settings::GetString(awkward), awkward);
    // The byte is not valid UTF-8 and is stored as the replacement character.
    EXPECT_EQ(Settings::GetString("malformed"), "\uFFFD");
    EXPECT_FALSE(Settings::Has("deleted"));
    EXPECT_FALSE(Settings::Has("never flushed"));
}

TEST_F(SettingsTest, ADamagedFileIsKeptAndItsCopyIsUsed) {
    Settings::SetInt("gold", 7);
    Settings::Flush();
    // The texts are cut off, not an object, too large for an integer, and of the wrong type within
    // a float. Each must count as damage to the file and bring back the 7 from the copy.
    for (const char* damaged : {"{\"gold\": 5", "[]", "{\"gold\": 99999999999}", "{\"gold\": {\"float\": \"x\"}}"}) {
        folder.Write("save/settings.json", damaged);
        Reopen();
        EXPECT_EQ(Settings::GetInt("gold"), 7);
        EXPECT_EQ(folder.Read("save/settings.json.damaged"), damaged);
    }
    EXPECT_EQ(log.Count("The settings are damaged"), 4);

    // Opens once more without a flush in between, as after a run that ended early.
    Reopen();
    EXPECT_EQ(Settings::GetInt("gold"), 7) << "the damaged file was not rewritten before the restart";
}

TEST_F(SettingsTest, AnUnreadableFileIsNotTreatedAsDamaged) {
    Settings::SetInt("gold", 7);
    Settings::Flush();
    rlimit files;
    getrlimit(RLIMIT_NOFILE, &files);
    // With no descriptors left, opening fails although the file is intact. The error must be
    // returned instead of the copy being used, and the old limit must be back before anything else
    // opens a file.
    const rlimit none{0, files.rlim_max};
    setrlimit(RLIMIT_NOFILE, &none);
    const Status opened = Settings::Open(folder / "save/settings.json");
    setrlimit(RLIMIT_NOFILE, &files);
    EXPECT_THAT(opened.Error(), HasSubstr("save/settings.json: Too many open files"));
    Reopen();
    EXPECT_EQ(Settings::GetInt("gold"), 7);

    folder.Write("save/settings.json", "{\"gold\": 5");
    std::filesystem::remove(folder / "save/settings.json.copy");
    // A folder under the name of the copy makes the copy unreadable. With a damaged main file as
    // well, opening must fail and leave that file untouched for a later attempt.
    folder.Write("save/settings.json.copy/a-folder-in-its-place", "");
    EXPECT_FALSE(Settings::Open(folder / "save/settings.json"));
    EXPECT_EQ(folder.Read("save/settings.json"), "{\"gold\": 5");
}

TEST_F(SettingsTest, InAnEditedFileOnlyInvalidValuesComeFromTheCopy) {
    for (const char* key : {"gold", "odd", "dropped"}) Settings::SetInt(key, 7);
    Settings::Flush();
    // The valid edit of gold wins over the copy, and only odd, whose type is wrong, falls back to
    // 7. A key removed from the file stays removed although the copy still has it, and new has no
    // earlier value to fall back to.
    folder.Write("save/settings.json", R"({"gold": 2, "odd": true, "new": null})");
    for (const char* start : {"first", "second, after one that ended before it had written the file anew"}) {
        Reopen();
        EXPECT_EQ(Settings::GetInt("gold"), 2) << start;
        EXPECT_EQ(Settings::GetInt("odd"), 7) << start;
        EXPECT_FALSE(Settings::Has("dropped") || Settings::Has("new")) << start;
    }
    EXPECT_TRUE(log.Contains("\"odd\" is not an integer, float or text"));
}

TEST_F(SettingsTest, AnEditedFirstValueIsNotMistakenForADamagedChecksum) {
    Settings::SetString("name", "before the edit");
    Settings::Flush();
    // The edited file starts with a text value, in the place where a checksum could stand. If it
    // were taken for a wrong one, the name from the copy would return.
    folder.Write("save/settings.json", "{\n\"name\":\"Grandmaster\",\n\"gold\":7\n}\n");
    Reopen();
    EXPECT_EQ(Settings::GetString("name"), "Grandmaster");
    EXPECT_EQ(Settings::GetInt("gold"), 7);
}

TEST_F(SettingsTest, FlippedBitsInOneOrBothFilesLoseNothing) {
    Settings::SetInt("gold", 7);
    Settings::SetString("record", "thirty-nine armies");
    Settings::Flush();
    const std::string whole = folder.Read("save/settings.json");
    // The first half of the rounds changes one bit in the main file only; the second half also
    // changes one in the copy, half a file further on. With 100 bytes, round 130 flips bit 4 of
    // byte 30 in the file and bit 0 of byte 80 in the copy.
    for (size_t i = 0; i < 2 * whole.size(); ++i) {
        std::string file = whole, copy = whole;
        file[i % whole.size()] ^= 1 << i % 7;
        if (i >= whole.size()) copy[(i + whole.size() / 2) % whole.size()] ^= 1 << i % 5;
        folder.Write("save/settings.json", file);
        folder.Write("save/settings.json.copy", copy);
        Reopen();  // Simulates a run that ends before the file is rewritten.
        Reopen();
        ASSERT_EQ(Settings::GetInt("gold"), 7) << file << copy;
        ASSERT_EQ(Settings::GetString("record"), "thirty-nine armies") << file << copy;
        Settings::Flush();
        ASSERT_EQ(folder.Read("save/settings.json"), whole) << file << copy;
    }
}

TEST_F(SettingsTest, TwoDamagedFilesReturnTheirIntactValues) {
    for (const char* name : {"save/settings.json", "save/settings.json.copy"}) {
        // Both files end within the record. The complete gold value is kept, while the record must
        // be absent rather than shortened.
        folder.Write(name, "{\"checksum\":\"00000000\",\n\"gold\":7,\n\"record\":\"thirty-ni");
    }
    Reopen();
    EXPECT_EQ(Settings::GetInt("gold"), 7);
    EXPECT_FALSE(Settings::Has("record"));
    EXPECT_FALSE(Settings::Has("checksum"));
}

TEST_F(SettingsTest, AnInvalidValueAffectsNoOther) {
    folder.Write("save/settings.json", R"({"gold": null, "name": "Nana"})");
    Reopen();
    EXPECT_FALSE(Settings::Has("gold"));
    EXPECT_EQ(Settings::GetString("name"), "Nana");
}

TEST_F(SettingsTest, AMissingCopyIsWrittenEvenWithoutChanges) {
    folder.Write("save/settings.json", R"({"gold":5})");
    Reopen();
    Settings::Flush();
    EXPECT_THAT(folder.Read("save/settings.json.copy"), HasSubstr(R"("gold":5)"));
}

TEST_F(SettingsTest, ABackgroundWriteSavesTheStateAtItsCall) {
    Settings::SetInt("gold", 5);
    Settings::FlushInBackground();
    Settings::SetInt("gold", 0);
    // The test relies on the main file being in place once the copy exists. The value must be 5,
    // as the later change to 0 came after the call.
    ASSERT_TRUE(WaitUntil([&] { return std::filesystem::exists(folder / "save/settings.json.copy"); }));
    EXPECT_THAT(folder.Read("save/settings.json"), HasSubstr(R"("gold":5)"));
}

TEST_F(SettingsTest, AFailedFlushIsReportedAndRetried) {
    const auto obstacle = folder.Write("save", "a file where the folder should be");
    Settings::SetInt("gold", 5);
    EXPECT_FALSE(Settings::Flush());
    EXPECT_TRUE(log.Contains("The settings were not saved"));

    std::filesystem::remove(obstacle);
    // Nothing was set since the failure, so the failed flush must have left the changes marked as
    // unsaved.
    EXPECT_TRUE(Settings::Flush());
    Reopen();
    EXPECT_EQ(Settings::GetInt("gold"), 5);
}

// A megabyte of one letter makes a write long enough to be interrupted, and the letter changes
// with the version: 27 gives b.
std::string RecordOf(int version) { return std::string(1 << 20, static_cast<char>('a' + version % 26)); }

// The same version goes into three values, so a state mixed from two writes shows up as a
// mismatch.
void StoreVersion(int version) {
    Settings::SetInt("before", version);
    Settings::SetString("record", RecordOf(version));
    Settings::SetInt("version", version);
    Settings::Flush();
}

TEST_F(SettingsTest, AProgramKilledDuringAWriteRestartsWithACompleteState) {
    StoreVersion(0);
    for (int trial = 0; trial < 100; ++trial) {
        const int oldVersion = Settings::GetInt("version");
        const pid_t writer = fork();
        ASSERT_GE(writer, 0);
        // Only the child enters this loop, and it has no end: the child stores versions until it
        // is killed. In the parent the condition is false at once.
        for (int version = oldVersion + 1; writer == 0; ++version) StoreVersion(version);
        // The delay grows from 0 to 49.5 milliseconds over the trials, so that the kill falls into
        // different moments of a write.
        std::this_thread::sleep_for(std::chrono::microseconds(500 * trial));
        kill(writer, SIGKILL);
        // The child must be gone before the files are opened again, or it could still be writing
        // to them.
        waitpid(writer, nullptr, 0);

        Reopen();
        const int version = Settings::GetInt("version", -1);
        // The child may have completed newer versions, but the one stored before the fork must not
        // be lost.
        ASSERT_GE(version, oldVersion);
        ASSERT_EQ(Settings::GetInt("before"), version);
        ASSERT_TRUE(Settings::GetString("record") == RecordOf(version));
    }
    EXPECT_THAT(log.Errors(), testing::IsEmpty());
}

}  // namespace
