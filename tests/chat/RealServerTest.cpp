// Tests the chat with a real server and TLS.

#include "base/Format.h"
#include "base/Lines.h"
#include "base/Strings.h"
#include "core/BuildConfig.h"
#include "engine/storage/Files.h"
#include "engine/storage/Folders.h"
#include "tests/support/RunningProgram.h"
#include "tests/support/chat/ChatTest.h"
#include "tests/support/chat/RealChatServer.h"

namespace {

using testing::HasSubstr;
using testing::Not;

/// Runs `muster-chat` with the lines of `input`.
ChildProcess RunChatHost(const TemporaryFolder& folder, const std::string& input, std::vector<std::string> options) {
    // The shell opens the input file and then exec replaces it with the host, so the child process
    // is the host itself. $0 is the program, and $@ is --save with the given options. The names
    // input and save are relative to the folder, so runs with the same folder share their saved
    // data.
    folder.Write("input", input);
    options.insert(options.begin(),
                   {"sh", "-c", R"(exec "$0" "$@" <input)", Folders::Program() / "muster-chat", "--save", "save"});
    return ChildProcess(options, folder.Path());
}

/// Returns the arguments of each output line with this name.
std::vector<Json::Array> LinesNamed(const std::string& output, std::string_view name) {
    std::vector<Json::Array> found;
    for (const std::string_view line : SplitLines(output)) {
        // Each line must be a JSON array that starts with a name, or this fails.
        const Json::Array words = Json::Parse(line)->AsArray();
        if (words[0].AsString() == name) found.emplace_back(words.begin() + 1, words.end());
    }
    return found;
}

class ChatAtARealServer : public ChatTest {
protected:
    static constexpr const char* kHall = "hall@rooms.chat.test";

    // The server is a member and therefore already running here. Its configuration must be loaded
    // before the first login.
    ChatAtARealServer() { EXPECT_TRUE(BuildConfig::Load(real.ConfigFile())); }

    bool LogInAs(const char* user, const char* password = "test") {
        chat.Login(user, password, "127.0.0.1", real.Port());
        return Await("OnLogin")[0].AsBool();
    }

    void EnterTheHall() {
        chat.EnterMucRoom(kHall, std::nullopt);
        EXPECT_TRUE(Await("OnEnterMucRoom")[1].AsBool());
    }

    /// Another program logs in as "two", sends a message to the hall and waits for a direct answer.
    void MeetTwoInTheHall() {
        const TemporaryFolder folder;
        // The room sends a message back to its sender too. The first OnReceiveMessage of two is
        // therefore its own Hail, and only the second is the direct answer, hence the index 1
        // below. Doubled braces become single ones in Format.
        const std::string input = Format(R"(["Login","two@chat.test","test","127.0.0.1",{0}]
            ["until","OnLogin"]
            ["EnterMucRoom","{1}",null]
            ["until","OnEnterMucRoom"]
            ["SendMessage","{1}",2,{{"payloadTypeInString":"text","content":"Hail"}},null]
            ["until","OnReceiveMessage"]
            ["until","OnReceiveMessage"])",
                                         real.Port(), kHall);
        ChildProcess two = RunChatHost(folder, input, {"--config", real.ConfigFile()});
        EXPECT_EQ(TextIn(Await("OnReceiveMessage")[0]), "Hail");
        SendText("two@chat.test", "Well met");
        EXPECT_EQ(TextIn(LinesNamed(two.Finish(), "OnReceiveMessage").at(1)[0]), "Well met");
        // When the other program ends, its user leaves the hall, and this client enters the hall
        // again.
        EXPECT_TRUE(Await("OnReEnterMucRoom")[1].AsBool());
    }

    RealChatServer real;
};

TEST_F(ChatAtARealServer, TwoClientsExchangeMessagesAlsoAfterAServerCrash) {
    ASSERT_TRUE(LogInAs("one@chat.test"));
    EnterTheHall();
    MeetTwoInTheHall();

    real.Kill();
    // The client needs some time without answers before it notices that the server is gone.
    for (int check = 0; check < 5 && chat.IsOnline(); ++check) Pass(30);
    Await("OnDisconnect");
    // The client tries to log in again by itself and fails while the server is down. After the
    // restart, the next attempt succeeds and also brings it back into the hall.
    EXPECT_FALSE(Await("OnLogin")[0].AsBool());
    real.Start();
    Pass(5);
    ASSERT_TRUE(Await("OnLogin")[0].AsBool());
    EXPECT_TRUE(Await("OnReEnterMucRoom")[1].AsBool());
    MeetTwoInTheHall();
}

TEST_F(ChatAtARealServer, ALoginNeedsThePasswordAndATrustedCertificate) {
    EXPECT_FALSE(LogInAs("one@chat.test", "wrong"));
    ASSERT_TRUE(BuildConfig::Set(Json::Members{{"chat_allow_plain", true}}));
    // The password is right this time. Allowing plain connections does not make the client accept
    // a certificate that it does not trust.
    EXPECT_FALSE(LogInAs("one@chat.test"));
    EXPECT_TRUE(log.Contains("the server's certificate is not trusted"));
}

TEST_F(ChatAtARealServer, TextWithInvalidXmlCharactersDoesNotCloseTheConnection) {
    ASSERT_TRUE(LogInAs("one@chat.test"));
    EnterTheHall();
    const std::string text = std::string("\uFFFE\uFFFF\x01<&]]>😀\r\n") + '\0' + std::string(20'000, 'x');
    // The title also starts with bytes that are not valid UTF-8. The characters before the x take
    // 19 bytes, so cutting at 30 splits none of them. The title itself is not compared; the
    // message after it shows that the connection survived.
    Qelt::Chat::ChatImplement::ChangeMucRoomTitle(kHall, "\xFF\xED\xA0\x80" + text.substr(0, 30));
    SendText(kHall, text);
    EXPECT_TRUE(TextIn(Await("OnReceiveMessage")[0]) == text);
}

TEST_F(ChatAtARealServer, TheUsersArchiveIsReadInPagesAndThatOfOthersIsRefused) {
    ASSERT_TRUE(LogInAs("one@chat.test"));
    for (const char* text : {"A", "B", "C"}) SendText("two@chat.test", text);

    // An empty id with false asks for the newest page, here B and C. The history id of B then
    // leads to the page before it, which holds only A. The id is inserted as JSON and brings its
    // own quotes.
    Do(R"(["GetHistoryMessage","one@chat.test","",false,2])");
    const Json::Array lastPage = Await("OnHistoryMessage")[1].AsArray();
    EXPECT_EQ(TextIn(lastPage.at(0)) + TextIn(lastPage.at(1)), "BC");
    Do(Format(R"(["GetHistoryMessage","one@chat.test",{0},false,2])", lastPage[0]["historyId"]));
    EXPECT_EQ(TextIn(Await("OnHistoryMessage")[1].AsArray().at(0)), "A");
    Do(Format(R"(["GetHistoryMessageByTimeStamp","one@chat.test",{0},true,9])", DateTime::kUnixEpochTicks));
    EXPECT_EQ(Await("OnHistoryMessage")[1].AsArray().size(), 3u);

    Do(R"(["GetHistoryMessage","two@chat.test","",false,2])");
    EXPECT_FALSE(Await("OnHistoryMessage")[2].AsBool());
    chat.GetMucRoomMember("nowhere@rooms.chat.test");
    EXPECT_EQ(Json(Await("OnGetMucRoomMember")).ToString(), R"(["nowhere@rooms.chat.test",null,false,"ItemNotFound"])");
}

TEST(ChatHost, TheNextRunLoadsTheSavedConversations) {
    const RealChatServer real;
    const TemporaryFolder folder;
    const std::string tour =
        Strings::ReplaceAll(*Files::ReadText(InScripts("chat_tour.txt")), "15222", ToText(real.Port()));

    ChildProcess first = RunChatHost(folder, tour, {"--config", real.ConfigFile(), "--log"});
    const std::string output = first.Finish();
    const Json::Array archived = LinesNamed(output, "OnHistoryMessage").at(0)[1].AsArray();
    const std::vector<Json::Array> sent = LinesNamed(output, "OnSendMessageComplete");
    ASSERT_EQ(archived.size(), 5u);
    // The tour sends one message of each payload type, in the order of the type numbers.
    for (size_t kind = 0; kind < archived.size(); ++kind) {
        EXPECT_EQ(archived[kind]["payload"]["payloadTypeInEnum"], Json(kind));
        EXPECT_EQ(archived[kind]["payload"], sent.at(kind)[0]["payload"]);
        EXPECT_EQ(archived[kind]["id"], sent.at(kind)[0]["id"]);
    }
    // The sixth message was first reported as sent and then returned, so a completed sending does
    // not prove delivery.
    EXPECT_EQ(LinesNamed(output, "OnSendMessageFailed").at(0)[0]["id"], sent.at(5)[0]["id"]);
    EXPECT_THAT(first.Log(), HasSubstr("SEND: <message"));
    EXPECT_THAT(first.Log(), Not(HasSubstr("<auth")));

    // The second run uses the same folder and so starts with the conversations that the first one
    // saved.
    const std::string next = RunChatHost(folder, tour, {"--config", real.ConfigFile()}).Finish();
    const Json list = LinesNamed(next, "GetSessionList").at(0)[0];
    EXPECT_EQ(list.AsObject().size(), 2u);
    EXPECT_EQ(list["hall@rooms.chat.test"]["meta"].AsString(), "pinned");
}

TEST(ChatHost, InvalidInputLinesAreReportedAndSkipped) {
    const TemporaryFolder folder;
    // Each of the first nine lines must give exactly one error: no JSON, no name, a name that is a
    // number, unknown names, and arguments of a wrong number, type or value. The valid last line
    // shows that the host goes on.
    const char* input = R"(words
        []
        [7]
        ["Update"]
        ["IsOnline",1]
        ["until","OnNothing"]
        ["Login","one@chat.test","test","127.0.0.1","port"]
        ["GetHistoryMessageByTimeStamp","r",-1,true,1]
        ["ChangeRoleOfMucRoomMember","r","n","king"]
        ["IsOnline"])";
    const std::string output = RunChatHost(folder, input, {}).Finish();
    EXPECT_EQ(LinesNamed(output, "error").size(), 9u);
    EXPECT_THAT(output, testing::EndsWith("[\"IsOnline\",false]\n"));
}

}  // namespace
