/*
 * Checks uploads and downloads of `DataTransferManager` against a test web server. A test prepares
 * an answer on the server, starts a task and runs frames until the task reports its end. The
 * listeners turn what the task says about itself into short texts in `answers`, so a test can
 * compare the order of the reports as well as the final state. The server's record of requests
 * shows what was sent, and `log` shows what was written about it.
 */
#include "base/Format.h"
#include "engine/web/Url.h"
#include "sdk/transfer/DataTransferManager.h"
#include "tests/support/SdkTest.h"
#include "tests/support/web/TestWebServer.h"

using Qelt::DataDownloadTask;
using Qelt::DataTransferManager;
using Qelt::DataUploadTask;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

class TransferTest : public SdkTest {
protected:
    using Delivery = HttpAnswer::Delivery;

    // The manager is a shared object, so both settings are written again for each case.
    // `CreateUploadTask` returns null if one of them is empty. `download` is created by its
    // initializer, before this body runs.
    TransferTest() {
        manager.UploadAddress = server.Url("/upload");
        manager.AccessToken = "secret-token";
    }

    static HttpAnswer Picture(std::string body, Delivery delivery = Delivery::Whole) {
        return {.body = body, .headers = {{"Content-Type", "image/png"}}, .delivery = delivery};
    }

    std::shared_ptr<DataUploadTask> ReadyUpload() {
        const auto task = manager.CreateUploadTask();
        task->Env = "gold";
        task->TransferData = Bytes{0xFB, 0xFF, 0, 1};
        return task;
    }

    // Runs one upload to its end. The task may have finished an upload before: `Upload` has to
    // reset `TaskCompleted`, or the wait would end at once with the old result.
    void Upload(DataUploadTask& task) {
        task.Upload([this](DataUploadTask& told) {
            answers.push_back(Format("{0} {1}", told.UploadedBytes(), told.TaskCompleted()));
        });
        ASSERT_TRUE(RunUntil([&] { return task.TaskCompleted(); }));
    }

    void StartDownload(const std::string& url) {
        download->FileURL = url;
        download->Download([this](DataDownloadTask& told) {
            answers.push_back(
                Format("{0}/{1} {2}", told.DownloadedBytes(), told.ContentLength(), told.DownloadCompleted()));
        });
    }

    void Download(const std::string& url) {
        StartDownload(url);
        ASSERT_TRUE(RunUntil([&] { return download->DownloadCompleted(); }));
    }

    // Needs at least two reports. With fewer, the unsigned subtraction wraps to a huge index and
    // `at` throws instead of reading outside the vector.
    std::vector<std::string> LastTwoAnswers() const { return {answers.at(answers.size() - 2), answers.back()}; }

    TestWebServer server;
    DataTransferManager& manager = DataTransferManager::SharedManager();
    std::shared_ptr<DataDownloadTask> download = manager.CreateDownloadTask();
};

TEST_F(TransferTest, AnUploadSendsItsBytesAndReceivesTheirUrl) {
    server.Answer("/upload",
                  {.body = R"({"message": null, "result": {"cn": null, "en": {"visit_url": "https://f/1"}}})"});
    const auto task = ReadyUpload();
    task->CheckType = DataUploadTask::DataCheckType::WeakCheck;
    task->DataMIME = "image/png";
    task->DirPrefix = "heads";
    task->FileName = "a&b.png";
    Upload(*task);

    const HttpRequest request = server.Requests().at(0);
    EXPECT_EQ(request.method, "POST");
    // Values are percent-encoded, so the `&` in `a&b.png` becomes `%26` and does not start a new
    // parameter.
    EXPECT_EQ(request.query,
              "check_type=WeakCheck&access_token=secret-token&env=gold&data_mime=image%2Fpng&dir_prefix=heads"
              "&file_name=a%26b.png");
    EXPECT_EQ(request.headers.at("content-type"), "application/x-www-form-urlencoded");
    // In Base64 the bytes FB FF 00 are `+/8A` and the last byte 01 is `AQ==`, so the data covers
    // both special characters and the padding.
    EXPECT_EQ(request.body, R"({"content":"+/8AAQ=="})");
    // The 4 counts the bytes of `TransferData`, not the longer JSON body.
    EXPECT_THAT(LastTwoAnswers(), ElementsAre("4 False", "4 True"));
    EXPECT_TRUE(task->TaskSucceeded());
    EXPECT_EQ(task->DownloadURL(), "https://f/1");
    EXPECT_TRUE(log.Contains("?check_type=WeakCheck&access_token=(withheld)&env=gold"));
    EXPECT_FALSE(log.Contains("secret-token"));
}

TEST_F(TransferTest, AnUploadWithoutAUrlInItsAnswerFails) {
    const std::string good = R"({"result": {"en": {"visit_url": "https://f/1"}}})";
    const HttpAnswer failures[] = {{.body = R"({"result": {"cn": {"visit_url": "https://f/1"}}})"},
                                   {.body = R"({"result": {"en": {"visit_url": 7}}})"},
                                   {.body = ""},
                                   {.status = 500, .body = good},
                                   {.body = good, .delivery = Delivery::CutBody}};
    const auto task = ReadyUpload();
    // The same task succeeds first. If a later upload kept the old state, it would wrongly count
    // as a success below.
    server.AnswerOnce("/upload", {.body = good});
    Upload(*task);
    ASSERT_TRUE(task->TaskSucceeded());
    for (const HttpAnswer& answer : failures) {
        server.AnswerOnce("/upload", answer);
        Upload(*task);
        EXPECT_FALSE(task->TaskSucceeded()) << answer.body;
    }
    // Status 500 and the cut body are failures of the transfer. The other three answers arrive
    // completely but have no text at `result.en.visit_url`.
    EXPECT_EQ(log.Count("data upload network error"), 2);
}

TEST_F(TransferTest, MissingArgumentsAreLoggedAndNothingStarts) {
    const auto task = ReadyUpload();
    const auto listener = [](auto&) { ADD_FAILURE(); };
    task->TransferData.reset();
    task->Upload(listener);
    // The data is still null here, but the log names the listener, so the listener is checked
    // before the data. The next call shows the same for `Env`.
    task->Upload({});
    task->Env = "";
    task->Upload(listener);
    download->Download(listener);
    download->FileURL = server.Url();
    download->Download({});
    manager.AccessToken = "";
    EXPECT_EQ(manager.CreateUploadTask(), nullptr);
    // Both settings are empty now and the log names the address, so the address is checked before
    // the token.
    manager.UploadAddress = "";
    EXPECT_EQ(manager.CreateUploadTask(), nullptr);

    EXPECT_EQ(task->UploadedBytes(), 0);
    EXPECT_THAT(
        log.Texts(LogLevel::Log),
        ElementsAre("transfer data is null", "data upload listener is null", "env is empty", "file url is empty",
                    "data download listener is null", "access token is empty", "upload address is empty"));
}

TEST_F(TransferTest, ADownloadKeepsItsBytesNameAndType) {
    // The explicit length keeps the zero byte. Without it the string would end after `a`.
    HttpAnswer answer = Picture(std::string("a\0b", 3));
    answer.headers.insert({{"content-disposition", "attachment; filename={a}.png"}, {"Set-Cookie", "secret-cookie"}});
    server.Answer("/file", answer);
    Download(server.Url("/file?access_token=secret-token"));

    EXPECT_THAT(LastTwoAnswers(), ElementsAre("3/3 False", "3/3 True"));
    EXPECT_TRUE(download->DownloadSucceeded());
    EXPECT_EQ(download->DownloadedData(), (Bytes{'a', 0, 'b'}));
    EXPECT_EQ(download->FileName(), "attachment; filename={a}.png");
    EXPECT_EQ(download->DataMIME(), "image/png");
    EXPECT_TRUE(log.Contains("    Content-Type: image/png"));
    // The prefix covers both secrets: the token in the URL and the cookie in the answer.
    EXPECT_FALSE(log.Contains("secret-"));
}

TEST_F(TransferTest, OnlyACompleteAnswerFromTheWebIsADownload) {
    server.Answer("/whole", Picture("whole"));
    server.Answer("/cut", Picture("half of it", Delivery::CutBody));
    const std::string localFile = Url::OfFile(persistentFolder.Write("private.txt", "private"));
    server.Answer("/redirect", HttpAnswer::Redirect(localFile));
    // A complete download comes first, so each failure below must also drop the data of an earlier
    // success.
    Download(server.Url("/whole"));

    for (const std::string& url : {server.Url("/absent"), server.Url("/cut"), localFile, server.Url("/redirect")}) {
        Download(url);
        EXPECT_FALSE(download->DownloadSucceeded()) << url;
        EXPECT_EQ(download->DownloadedData(), std::nullopt) << url;
        EXPECT_THAT(LastTwoAnswers(), ElementsAre(testing::EndsWith("False"), testing::EndsWith("True"))) << url;
    }
}

TEST_F(TransferTest, ReportsProgressAndARestartCancelsTheOldRequest) {
    server.Answer("/slow", Picture(std::string(2000, 'x'), Delivery::StalledBody));
    server.Answer("/quick", Picture("new"));
    StartDownload(server.Url("/slow"));
    // The server stalls after half of the body. 1000 / 2000 is exactly 0.5 as a float, so the
    // comparison needs no tolerance.
    ASSERT_TRUE(RunUntil([&] { return download->DownloadProgress() == 0.5f; }));
    EXPECT_EQ(answers.back(), "1000/2000 False");
    answers.clear();
    // No bytes arrive during these frames, so the listener must stay silent: it is called for
    // progress, not once per frame.
    RunFrames(3);
    EXPECT_THAT(answers, IsEmpty());

    Download(server.Url("/quick"));
    server.Stop();
    // Work in progress holds its own reference to the task. A count of 1 means that both requests
    // have let go, so the old one can no longer add a response code to the log or replace the
    // data.
    ASSERT_TRUE(RunUntil([&] { return download.use_count() == 1; }));
    EXPECT_EQ(log.Count("data download response code"), 1);
    EXPECT_EQ(download->DownloadedData(), ToBytes("new"));
}

TEST_F(TransferTest, ATaskFinishesWithoutAnOwnerAndWithAListenerThatThrows) {
    server.Answer("/file", Picture("whole"));
    bool succeeded = false;
    download->FileURL = server.Url("/file");
    // The temporary pointer dies at the end of this statement, so the task must keep itself alive.
    // The listener throws at each call, and a throw at a progress report must not prevent the
    // final one that sets `succeeded`.
    std::exchange(download, nullptr)->Download([&](DataDownloadTask& task) {
        succeeded = task.DownloadSucceeded();
        throw std::runtime_error("broken listener");
    });
    EXPECT_TRUE(RunUntil([&] { return succeeded; }));
}

}  // namespace
