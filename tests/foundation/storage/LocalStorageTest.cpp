/*
 * Checks stored settings and plain files below a folder made for the test. Both write a draft
 * beside the target, and the tests block the draft with a directory of that name to make saving
 * fail without touching the old file. Settings are written some frames after a change, so those
 * tests run frames until the result shows. File functions act at once, and they report failure by
 * false or by an exception, depending on the function.
 */
#include "base/Strings.h"
#include "engine/storage/Settings.h"
#include "foundation/storage/GameFileUtil.h"
#include "foundation/storage/GamePlayerPrefs.h"
#include "tests/support/EngineTest.h"

namespace {

using testing::ElementsAre;
using testing::FieldsAre;
using LocalStorageTest = EngineTest;

TEST_F(LocalStorageTest, PrefixedSettingsAreSeparateUntilAllAreRemoved) {
    Settings::SetInt("X", 1);
    GamePlayerPrefs::SetInt("X", 2);
    // The prefix is part of the real key, which is why both values named X exist side by side.
    EXPECT_EQ(Settings::GetInt("Vt6_X"), 2);
    // A stored 2 does not count as true.
    EXPECT_FALSE(GamePlayerPrefs::GetBool("X"));

    GamePlayerPrefs::RemoveData("X");
    EXPECT_FALSE(GamePlayerPrefs::HasKey("X"));
    EXPECT_TRUE(Settings::Has("X"));
    // Unlike RemoveData, this also removes settings that were stored without the prefix.
    GamePlayerPrefs::RemoveALlData();
    EXPECT_FALSE(Settings::Has("X"));
}

TEST_F(LocalStorageTest, SettingsAreSavedAutomatically) {
    ASSERT_TRUE(Settings::Open(persistentFolder / "settings.json"));
    GamePlayerPrefs::SetString("Name", "Ada");
    // Nothing calls Flush, so the text can only appear through the automatic save.
    const auto isStored = [&] { return Strings::Contains(persistentFolder.Read("settings.json"), "\"Ada\""); };
    EXPECT_TRUE(RunUntil(isStored));
}

TEST_F(LocalStorageTest, SettingsThatCouldNotBeWrittenAreSavedLater) {
    ASSERT_TRUE(Settings::Open(persistentFolder / "settings.json"));
    // Write returns the path of the file inside, and its parent is the directory that takes the
    // place of the draft. The file keeps that directory from being empty and thus easy to replace.
    const auto obstacle = persistentFolder.Write("settings.json.draft~/in-the-way", "").parent_path();
    GamePlayerPrefs::SetString("Name", "Ada");
    ASSERT_TRUE(RunUntil(&Settings::WriteFailed));
    EXPECT_FALSE(Settings::Flush());

    std::filesystem::remove_all(obstacle);
    // Gives the later attempt time to come due.
    clock.Advance(5);
    EXPECT_TRUE(RunUntil([] { return !Settings::WriteFailed(); }));
    EXPECT_THAT(persistentFolder.Read("settings.json"), testing::HasSubstr("\"Ada\""));
    // At least two attempts failed, the automatic one and the Flush, but the message is logged
    // once.
    EXPECT_EQ(log.Count("The settings were not saved"), 1);
}

TEST_F(LocalStorageTest, LinesAreReplacedAndAppended) {
    GameFileUtil::WriteFile("notes/a.txt", "a");
    GameFileUtil::WriteFile("notes/a.txt", "b");
    GameFileUtil::AppendFile("notes/a.txt", "c");
    // Each call ends its text with a line break, and the first one also created the folder.
    EXPECT_EQ(GameFileUtil::ReadFile("notes/a.txt"), "b\nc\n");

    // The name belongs to a directory, so the file cannot be opened. The error is both logged and
    // thrown.
    EXPECT_THROW(GameFileUtil::WriteFile("notes", "x"), std::runtime_error);
    EXPECT_TRUE(log.Contains("FileUtil.WriteFile: "));
}

TEST_F(LocalStorageTest, AFailedSaveOrRenameKeepsTheOldFile) {
    ASSERT_TRUE(GameFileUtil::Save(u"兵", "record"));
    const std::string record = GameFileUtil::FileExist("record").value();
    std::filesystem::create_directory(record + ".draft~");

    EXPECT_FALSE(GameFileUtil::Save(AsBytes("new"), "record"));
    EXPECT_FALSE(GameFileUtil::Rename(record + ".missing", record));
    // Renaming a file to itself succeeds and must not delete it.
    EXPECT_TRUE(GameFileUtil::Rename(record, record));
    // Saved from UTF-16 but stored as UTF-8.
    EXPECT_EQ(persistentFolder.Read("record"), "兵");
    EXPECT_EQ(log.Errors().size(), 1u);
}

TEST_F(LocalStorageTest, AFileCanBeMovedToAnotherFileSystem) {
    const std::string near = persistentFolder.Write("record", "兵");
    // On Linux, /dev/shm is a file system in memory, and a plain rename cannot cross to it; the
    // content has to be copied and the source removed. The name of the test's folder keeps runs
    // apart.
    const std::string far = std::filesystem::path("/dev/shm") / persistentFolder.Path().filename();
    EXPECT_TRUE(GameFileUtil::Rename(near, far));
    EXPECT_FALSE(std::filesystem::exists(near));
    EXPECT_TRUE(GameFileUtil::Rename(far, near));
    EXPECT_FALSE(std::filesystem::exists(far));
    EXPECT_EQ(persistentFolder.Read("record"), "兵");
}

TEST_F(LocalStorageTest, DirectoriesAreListedDepthFirst) {
    const auto deep = persistentFolder.Write("a/inner/deep", "");
    const auto beside = persistentFolder.Write("b/beside", "");
    const auto top = persistentFolder.Write("top", "");
    // A folder's own files come before those of its subfolders, and a is finished before b begins.
    EXPECT_THAT(GameFileUtil::GetAllFileName(persistentFolder.Path()), ElementsAre(top, deep, beside));
    EXPECT_THROW(GameFileUtil::GetDirs(persistentFolder / "missing"), std::runtime_error);
}

TEST(GameFileUtil, SplitsPaths) {
    // The extension starts at the last dot of the file name; dots in folder names do not count, as
    // the next case shows.
    EXPECT_THAT(GameFileUtil::SeparateFileDirNameExt("dir/sub/file.tar.gz"), FieldsAre("dir/sub/", "file.tar", "gz"));
    EXPECT_THAT(GameFileUtil::SeparateFileDirNameExt("dir.d/file"), FieldsAre("dir.d/", "file", ""));
    // This variant leaves the name whole and the extension empty.
    EXPECT_THAT(GameFileUtil::SeparateFileDirAndName("file.txt"), FieldsAre("", "file.txt", ""));
    // A slash at the end is ignored, and backslashes come back as slashes.
    for (const char* path : {"a/b/c/", "a/b/c", "a\\b\\c"}) EXPECT_EQ(GameFileUtil::GetParentDir(path), "a/b");
    // None of these has a named folder above it, and even /a throws instead of giving the root.
    for (const char* path : {"", "/", "/a", "a/"})
        EXPECT_THROW(GameFileUtil::GetParentDir(path), std::invalid_argument);
}

}  // namespace
