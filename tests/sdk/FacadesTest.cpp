#include "sdk/crashes/SDKDebug.h"
#include "sdk/helpdesk/SDKHelper.h"
#include "sdk/share/SDKShare.h"
#include "tests/support/SdkTest.h"

using Qelt::SDKDebug;
using Qelt::SDKHelper;
using Qelt::SDKShare;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

std::string Spelled(const auto&... values) { return ((ToText(values) + " ") + ...); }

/// Calls back with the name of the operation and all its arguments.
struct EchoingShare final : Qelt::Share::Proxy {
    EchoingShare() : Proxy(SDKShare::Platform::QQ) { Register(*this); }

    static void Echo(const ShareCallBack& cb, const auto&... values) {
        cb(Qelt::SDKResultCode::OK, Spelled(values...));
    }

    void Init(ShareCallBack cb, Text a, Text b, bool c) override { Echo(cb, "Init", a, b, c); }
    void ShareText(Text a, Text b, bool c, ShareCallBack cb, Text d, Text e, Text f) override {
        Echo(cb, "ShareText", a, b, c, d, e, f);
    }
    void ShareLinkUrl(Text a, Text b, Text c, bool d, ShareCallBack cb, Text e, Text f) override {
        Echo(cb, "ShareLinkUrl", a, b, c, d, e, f);
    }
    void ShareImage(Text a, bool b, ShareCallBack cb, Text c, Text d) override { Echo(cb, "ShareImage", a, b, c, d); }
    void Request(Text a, ShareCallBack cb, Text b, int c, Text d, Text e, Text f, Text g, int h, Text i) override {
        Echo(cb, "Request", a, b, c, d, e, f, g, h, i);
    }
    void Invite(Text a, Text b, ShareCallBack cb) override { Echo(cb, "Invite", a, b); }
    void GetFriendsList(ShareCallBack cb) override { Echo(cb, "GetFriendsList"); }
    void DoAPI(Text a, int b, ShareCallBack cb, Text c) override { Echo(cb, "DoAPI", a, b, c); }
};

struct NotingHelpDesk final : Qelt::Helper::Proxy {
    using Text = const std::string&;

    NotingHelpDesk() : Proxy(SDKHelper::Mode::Helpshift) { Register(*this); }

    static std::string Shown(const Config& config) { return config ? Json(*config).ToString() : "none"; }
    void Note(const auto&... values) { calls.push_back(Spelled(values...)); }

    void Init(Text a, Text b, Text c, const Config& d, bool e) override { Note("Init", a, b, c, Shown(d), e); }
    void Login(Text a, Text b, Text c) override { Note("Login", a, b, c); }
    void Logout() override { Note("Logout"); }
    void ShowFAQSection(Text a, const Config& b) override { Note("Section", a, Shown(b)); }
    void ShowSingleFAQ(Text a, const Config& b) override { Note("Single", a, Shown(b)); }
    void ShowFAQs(const Config& a) override { Note(Shown(a)); }
    void ShowConversation(const Config& a) override { Note("Conversation", Shown(a)); }
    void SetSDKLanguage(Text a) override { Note("Language", a); }

    std::vector<std::string> calls;
};

struct NotingReporter final : Qelt::SDebug::Proxy {
    using Text = const std::string&;

    NotingReporter() : Proxy(SDKDebug::Mode::Bugly) { Register(*this); }

    void Init(Text appid, bool debugMode) override { calls += Spelled(appid, debugMode); }
    void ReportException(Text name, Text message, Text stack) override { calls += Spelled(name, message, stack); }
    void ReportSystemException(const std::exception& e, Text extra) override { calls += Spelled(e.what(), extra); }

    std::string calls;
};

class FacadesTest : public SdkTest {
protected:
    void ShareEverything(SDKShare::Platform platform) {
        const SDKShare::ShareCallBack cb = [this](SDKShare::ResultCode code, const std::string& msg) {
            EXPECT_EQ(code, SDKShare::ResultCode::OK);
            answers.push_back(msg);
        };
        SDKShare::Init(platform, cb, "1", "2", true);
        SDKShare::ShareText(platform, "1", "2", true, cb, "3", "4", "5");
        SDKShare::ShareLinkUrl(platform, "1", "2", "3", true, cb, "4", "5");
        SDKShare::ShareImage(platform, "1", true, cb, "2", "3");
        SDKShare::Request(platform, "1", cb, "2", 3, "4", "5", "6", "7", 8, "9");
        SDKShare::Invite(platform, "1", "2", cb);
        SDKShare::GetFriendsList(platform, cb);
        SDKShare::DoAPI(platform, "1", 2, cb, "3");
    }
};

TEST_F(FacadesTest, SharingCallsOnlyTheProviderOfItsPlatform) {
    EchoingShare provider;
    ShareEverything(SDKShare::Platform::Facebook);
    EXPECT_THAT(answers, IsEmpty());
    EXPECT_TRUE(log.Contains("SDKShare ShareText with platform: Facebook"));

    ShareEverything(SDKShare::Platform::QQ);
    EXPECT_THAT(answers, ElementsAre("Init 1 2 True ", "ShareText 1 2 True 3 4 5 ", "ShareLinkUrl 1 2 3 True 4 5 ",
                                     "ShareImage 1 True 2 3 ", "Request 1 2 3 4 5 6 7 8 9 ", "Invite 1 2 ",
                                     "GetFriendsList ", "DoAPI 1 2 3 "));
}

TEST_F(FacadesTest, TheHelpDeskAndTheReporterGetTheirArgumentsInOrder) {
    constexpr auto kMode = SDKHelper::Mode::Helpshift;
    NotingHelpDesk desk;
    SDKHelper::Init(kMode, "1", "2", "3", R"({"a": 1})", true);
    SDKHelper::Login(kMode, "1", "2", "3");
    SDKHelper::Login(static_cast<SDKHelper::Mode>(1), "not", "this", "mode");
    SDKHelper::Logout(kMode);
    SDKHelper::ShowFAQSection(kMode, "1", "{}");
    SDKHelper::ShowSingleFAQ(kMode, "2", "{}");
    SDKHelper::ShowConversation(kMode, "{}");
    SDKHelper::SetSDKLanguage(kMode, "de");
    EXPECT_THAT(desk.calls, ElementsAre(R"(Init 1 2 3 {"a":1} True )", "Login 1 2 3 ", "Logout ", "Section 1 {} ",
                                        "Single 2 {} ", "Conversation {} ", "Language de "));

    NotingReporter reporter;
    SDKDebug::Init(SDKDebug::Mode::Bugly, "1", true);
    SDKDebug::ReportException(SDKDebug::Mode::Bugly, "2", "3", "4");
    SDKDebug::ReportSystemException(SDKDebug::Mode::Bugly, std::runtime_error("5"), "6");
    EXPECT_EQ(reporter.calls, "1 True 2 3 4 5 6 ");
    EXPECT_TRUE(log.Contains("SDKDebug Init with mode: Bugly debugMode: True"));
}

TEST_F(FacadesTest, OnlyAJsonObjectConfiguresTheHelpDesk) {
    NotingHelpDesk desk;
    for (const char* text : {"", "{broken", "null", "[1]", "{}"}) SDKHelper::ShowFAQs(SDKHelper::Mode::Helpshift, text);
    EXPECT_THAT(desk.calls, ElementsAre("none ", "none ", "none ", "none ", "{} "));
    EXPECT_THAT(log.Errors(), ElementsAre(testing::MatchesRegex(R"(StrToDict Exception: .+ args: \[1\])")));
}

TEST_F(FacadesTest, InAnEditorSharingSucceedsWithoutCallingAProvider) {
    EchoingShare share;
    NotingHelpDesk desk;
    NotingReporter reporter;
    Device::Facts().platform = DevicePlatform::WindowsEditor;
    ShareEverything(SDKShare::Platform::QQ);
    SDKHelper::Logout(SDKHelper::Mode::Helpshift);
    SDKDebug::Init(SDKDebug::Mode::Bugly, "1", true);

    EXPECT_EQ(answers, std::vector<std::string>(8, "{}"));
    EXPECT_THAT(desk.calls, IsEmpty());
    EXPECT_EQ(reporter.calls, "");
}

TEST(FacadesWithoutModulesTest, EveryCallLogsAnErrorAndOnlySharingCallsBack) {
    LogRecorder log;
    std::string answer;
    SDKShare::GetFriendsList(SDKShare::Platform::QQ, [&](SDKShare::ResultCode code, const std::string& msg) {
        answer = Spelled(code == SDKShare::ResultCode::Error, msg);
    });
    SDKHelper::Logout(SDKHelper::Mode::Helpshift);
    SDKDebug::ReportException(SDKDebug::Mode::Bugly, "", "", "");

    EXPECT_EQ(answer, "True SDKShare Not Support! ");
    EXPECT_THAT(log.Errors(), ElementsAre("SDKShare Not Support!", "SDKHelper Not Support!", "SDKDebug Not Support!"));
}

}  // namespace
