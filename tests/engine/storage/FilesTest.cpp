/*
 * Checks reading, writing and listing of files against a real temporary folder. The tests cover
 * what a write leaves behind, which targets and sizes are refused, and whether a reader can ever
 * see parts of two writes at once.
 */
#include "engine/storage/Files.h"

#include <gmock/gmock.h>
#include <sys/stat.h>

#include <thread>

#include "tests/support/TemporaryFolder.h"

namespace {

using testing::ElementsAre;
using testing::HasSubstr;

TEST(Files, WriteCreatesFoldersAndLeavesNoTemporaryFile) {
    const TemporaryFolder folder;
    ASSERT_TRUE(Files::WriteText(folder / "a/b/note", "a long first text"));
    // The second text is shorter, so any rest of the first would show in the result.
    ASSERT_TRUE(Files::WriteText(folder / "a/b/note", "short"));
    EXPECT_EQ(folder.Read("a/b/note"), "short");
    EXPECT_THAT(*Files::FilesIn(folder / "a/b"), ElementsAre(folder / "a/b/note"));
}

TEST(Files, WriteNeverReplacesAPipeOrADevice) {
    const TemporaryFolder folder;
    ASSERT_EQ(mkfifo((folder / "pipe").c_str(), 0600), 0);
    EXPECT_FALSE(Files::WriteText(folder / "pipe", "text"));
    EXPECT_TRUE(std::filesystem::is_fifo(folder / "pipe"));
}

TEST(Files, ErrorsContainThePathAndFailedWritesLeaveNoFile) {
    const TemporaryFolder folder;
    folder.Write("inner/note", "12345");
    EXPECT_THAT(Files::Read(folder / "missing").Error(), HasSubstr("missing"));
    EXPECT_FALSE(Files::Read(folder / "inner"));
    // The file has five bytes, one more than the limit.
    EXPECT_FALSE(Files::Read(folder / "inner/note", 4));
    // This device never ends, so the limit has to stop the reading itself.
    EXPECT_FALSE(Files::Read("/dev/zero", 100'000));
    EXPECT_FALSE(Files::WriteText(folder / "inner/note/below", "x"));
    EXPECT_FALSE(Files::WriteText(folder / "inner", "x"));
    EXPECT_THAT(*Files::FilesIn(folder.Path()), ElementsAre());
}

TEST(Files, ConcurrentWritesNeverMix) {
    const TemporaryFolder folder;
    std::vector<std::jthread> writers;
    for (const uint8_t letter : {1, 2, 3, 4}) {
        writers.emplace_back([&folder, letter] {
            for (int round = 0; round < 20; ++round) {
                // Length and byte value belong together: writer 3 stores 150,000 bytes of value 3.
                // The first byte thus tells what the whole content must be, and a mix of two
                // writes fails the comparison.
                EXPECT_TRUE(Files::Write(folder / "shared", Bytes(letter * 50'000, letter)));
                const Bytes content = *Files::Read(folder / "shared");
                EXPECT_TRUE(content == Bytes(content.at(0) * 50'000, content.at(0)));
            }
        });
    }
}

}  // namespace
