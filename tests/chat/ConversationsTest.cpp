/*
 * Checks how the list of conversations changes, is saved and returns at the next login. The first
 * test drives a whole client, whose commands change the list and whose logins read it from the
 * user's file. The others work one level lower, on single encoded lines, on the replay of several
 * lines in order, and on SessionFile in a temporary folder.
 */
#include "base/Lines.h"
#include "chat/messages/SessionFile.h"
#include "tests/support/chat/ChatTest.h"

namespace {

using Qelt::Chat::SessionFile;
using Qelt::Chat::SessionInfo;
using Qelt::Chat::SessionList;

using ChatConversations = ChatTest;

std::string EntryLine(const std::string& channel, const char* meta, std::optional<int64_t> latestTime) {
    const SessionInfo entry{{.timeStamp = latestTime.value_or(0)}, latestTime.has_value(), meta};
    return Qelt::Chat::SerializeSessionInfo({channel, entry}) + '\n';
}

std::string MetasOf(const SessionList& list) {
    std::string metas;
    for (const auto& [channel, entry] : list) metas += entry.meta.value_or("-");
    return metas;
}

TEST_F(ChatConversations, EveryChangeIsReportedAndSavedForTheNextLogin) {
    LogIn("o|ne");
    for (const char* peer : {"a@chat.test", "b@chat.test", "c@chat.test"}) {
        SendText(peer, "Hello");
        Await("OnSendMessageComplete");
    }
    // Unknown ids and null are skipped, so the reports name only known conversations. The second
    // deletion of c finds nothing left and reports nothing.
    Do(R"(["UpdateMetaInSessionInfo",{"b@chat.test":"B","unknown":"U","a@chat.test":"A"}])");
    Do(R"(["ClearLatestMessageInSession",["b@chat.test",null]])");
    Do(R"(["DeleteSession",["c@chat.test","unknown"]])");
    Do(R"(["DeleteSession",["c@chat.test"]])");
    EXPECT_EQ(TakeCallbacks(), R"(["OnSessionUpdate",["b@chat.test","a@chat.test"]]["OnSessionUpdate",["b@chat.test"]])"
                               R"(["OnSessionListUpdate"])");
    const Json before = Do(R"(["GetSessionList"])");
    EXPECT_FALSE(before["b@chat.test"]["hasLatestMessage"].AsBool());

    chat.Login("o|ne@chat.test", "test", "127.0.0.1", server.Port());
    EXPECT_EQ(MetasOf(*chat.GetSessionList()), "AB");
    EXPECT_EQ(Do(R"(["GetSessionList"])").ToString(), before.ToString());

    // The file name has _ for the | of the user name. Its two lines are the remaining
    // conversations, without traces of the deleted one.
    chat.Login("two@chat.test", "test", "127.0.0.1", server.Port());
    EXPECT_EQ(SplitLines(saveFolder.Read("sessionList_o_ne")).size(), 2u);
}

TEST(ChatFile, ALineIsThreeEncodedFields) {
    // Tabs separate the fields and a newline ends the line, so both must be encoded inside a
    // field, here as %09 and %0a.
    const std::string line = Qelt::Chat::SerializeSessionInfo({.channelID = "a b@(é)*-._~!+\t\n", .deleteFlag = true});
    EXPECT_EQ(line, "a+b%40(%c3%a9)*-._~%21%2b%09%0a\tnull\tTrue");
    EXPECT_EQ(Qelt::Chat::DeserializeSessionInfo(line).value().channelID, "a b@(é)*-._~!+\t\n");
    // Decoding is tolerant: %4A becomes J, the invalid %zz and the cut %4 stay as they are, and
    // the flag's case does not matter.
    EXPECT_EQ(Qelt::Chat::DeserializeSessionInfo("%4A%zz%4\tnull\tfALSE").value().channelID, "J%zz%4");
}

TEST(ChatFile, ALaterLineWinsUnlessItsMessageIsOlder) {
    const std::string first = EntryLine("a", "first", 5);
    // The first line has time 5, so time 4 loses, while an equal time or an entry without a
    // message wins. After a deletion there is no time to compare with, and 4 is accepted. The last
    // case adds four invalid lines, which change nothing.
    const std::pair<std::string, const char*> cases[] = {
        {EntryLine("a", "later", 6), "later"},
        {EntryLine("a", "later", 5), "later"},
        {EntryLine("a", "later", 4), "first"},
        {EntryLine("a", "later", std::nullopt), "later"},
        {"a\tnull\tTrue\n", ""},
        {"a\tnull\tTrue\n" + EntryLine("a", "later", 4), "later"},
        {"a\tnull\tFalse\na\t[]\tTrue\na\tnull\tTrue\tmore\n" + EntryLine("", "nameless", 6), "first"}};
    for (const auto& [rest, metas] : cases)
        EXPECT_EQ(MetasOf(Qelt::Chat::ReplaySessionLines(first + rest)), metas) << rest;
}

TEST(ChatFile, ATruncatedFileLosesOnlyOneLine) {
    const std::string whole = EntryLine("a", "A", 1);
    const std::string cut = EntryLine("b", "B", 1);
    // The loop ends before the line is complete, because a line without only its newline has lost
    // no data.
    for (size_t length = 0; length < cut.size() - 1; ++length) {
        EXPECT_EQ(MetasOf(Qelt::Chat::ReplaySessionLines(whole + cut.substr(0, length))), "A") << length;
    }

    // The next line is valid even if the file cannot be rewritten. Here a folder blocks the name of the temporary file.
    const TemporaryFolder folder;
    folder.Write("sessionList_one", whole + cut.substr(0, 20));
    folder.Write("sessionList_one.draft~/in-the-way", "");
    SessionFile file(folder.Path(), "one");
    file.Replay();
    // The file ends inside B's line. Written directly behind that, C's line would be lost with it.
    file.SyncListToFile({"c", SessionInfo::CreateSessionInfo("C")});
    file.Flush();
    EXPECT_EQ(MetasOf(file.Replay()), "AC");
}

TEST(ChatFile, ItIsRewrittenWhenItHasGrown) {
    const TemporaryFolder folder;
    SessionFile file(folder.Path(), "one");
    const std::string meta(20'000, 'm');
    for (int change = 0; change < 100; ++change) {
        file.SyncListToFile({"a", SessionInfo::CreateSessionInfo(meta)});
        file.SyncListToFile({"b", SessionInfo::CreateSessionInfo(std::to_string(change))});
    }
    file.Flush();
    // Without rewriting, the lines of a alone would take 2,000,000 bytes. The limit leaves room
    // for at most 14 of them.
    EXPECT_LT(file_size(folder / "sessionList_one"), 300'000);
    EXPECT_EQ(MetasOf(file.Replay()), meta + "99");
}

TEST(ChatFile, OnlyItsOwnerCanReadIt) {
    using std::filesystem::perms;
    const TemporaryFolder folder;
    SessionFile(folder / "new", "one").SyncListToFile({"a", SessionInfo()});
    folder.Write("old/sessionList_one", EntryLine("a", "A", 1));
    SessionFile(folder / "old", "one").Replay();

    for (const char* file : {"new/sessionList_one", "old/sessionList_one"}) {
        EXPECT_EQ(status(folder / file).permissions(), perms::owner_read | perms::owner_write) << file;
    }
}

TEST(ChatFile, AnUnreadableFileIsKeptAndAMissingFolderIsAnError) {
    const TemporaryFolder folder;
    // Reading this regular file fails for every user, even for root.
    std::filesystem::create_symlink("/proc/self/mem", folder / "sessionList_one");
    EXPECT_TRUE(SessionFile(folder.Path(), "one").Replay().IsEmpty());
    // A rewrite after the failed reading would have replaced the link with an empty list.
    EXPECT_TRUE(is_symlink(folder / "sessionList_one"));

    const LogRecorder log;
    SessionFile("", "one").SyncListToFile({"a", SessionInfo()});
    EXPECT_EQ(log.Errors().size(), 1u);
}

}  // namespace
