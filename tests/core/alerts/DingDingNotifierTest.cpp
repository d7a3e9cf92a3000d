/*
 * Checks the alerts that DingDingNotifier posts to a web hook. Configure puts the address of a
 * local test server into the build configuration, the tests call the notifier, and NextPost hands
 * out the arriving requests in their order.
 */
#include "core/alerts/DingDingNotifier.h"

#include "core/BuildConfig.h"
#include "engine/web/WebRequest.h"
#include "tests/support/EngineTest.h"
#include "tests/support/web/TestWebServer.h"

using Qelt::DingDingNotifier;

namespace {

class BuildAlertTest : public EngineTest {
protected:
    void Configure() {
        const Json configuration = Json::Members{{"alert_webhook_url", server.Url("/robot/send?access_token=secret")},
                                                 {"alert_picture_url", "https://build/a.png"}};
        ASSERT_TRUE(BuildConfig::Set(configuration));
    }

    // seen_ counts the requests already handed out, so each call waits for one more. If none
    // arrives, at() throws and ends the test.
    HttpRequest NextPost() {
        EXPECT_TRUE(RunUntil([&] { return server.Requests().size() > seen_; }));
        return server.Requests().at(seen_++);
    }

    TestWebServer server;

private:
    size_t seen_ = 0;
};

TEST_F(BuildAlertTest, PostsLinksAndTextsWithAnyContent) {
    Configure();
    DingDingNotifier::Notify("say \"{0}\"\\\n");
    const HttpRequest text = NextPost();
    EXPECT_EQ(text.method + " " + text.path + "?" + text.query, "POST /robot/send?access_token=secret");
    EXPECT_EQ(text.headers.at("content-type"), "application/json");
    EXPECT_EQ(text.body, R"({"msgtype": "text", "text": {"content": "say \"{0}\"\\\n"}})");

    DingDingNotifier::Notify("done", "https://build/7");
    EXPECT_EQ(NextPost().body, R"({"msgtype":"link","link":{"text":"done","title":"打包",)"
                               R"("picUrl":"https://build/a.png","messageUrl":"https://build/7"}})");
}

TEST_F(BuildAlertTest, OnlyNonEmptyArgumentsOverrideTheConfiguration) {
    Configure();
    DingDingNotifier::Initialize("", "https://build/b.png");
    DingDingNotifier::Notify("title", "done", "");
    EXPECT_EQ(NextPost().path, "/robot/send");

    // The empty picture keeps b.png from the first Initialize and does not bring back a.png from
    // the configuration.
    DingDingNotifier::Initialize(server.Url("/other"), "");
    DingDingNotifier::Notify("title", "done", "");
    const HttpRequest post = NextPost();
    EXPECT_EQ(post.path, "/other");
    EXPECT_THAT(post.body, testing::HasSubstr(R"("title":"title","picUrl":"https://build/b.png")"));
}

TEST_F(BuildAlertTest, PostsNothingWithoutAHookAndNeverLogsItsAddress) {
    EXPECT_EQ(DingDingNotifier::PostNotify("{}"), nullptr);
    // An address without a scheme is refused. The error must not quote it, because it contains the
    // token.
    const Status refused = BuildConfig::Set(Json::Members{{"alert_webhook_url", "robot/send?access_token=secret"}});
    EXPECT_FALSE(refused);

    Configure();
    server.Stop();
    const auto request = DingDingNotifier::PostNotify("{}");
    ASSERT_TRUE(RunUntil([&] { return request->IsDone(); }));
    EXPECT_NE(request->Error(), "");
    EXPECT_THAT(refused.Error() + request->Error(), testing::Not(testing::HasSubstr("secret")));
    EXPECT_THAT(log.Messages(), testing::IsEmpty());
}

}  // namespace
