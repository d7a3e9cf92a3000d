/*
 * Checks the download of bundles whose remote version differs from the local one, and the cache
 * that stores them. Most tests start with an old shipped store and a newer offered one, make the
 * server answer in a certain way, run the upgrade and look at what remains to be changed and which
 * version loads. The last tests use BundleRequest directly to check size, time limits and
 * progress. Time comes from a test clock where possible, so long silences need no real waiting.
 */
#include "base/Digest.h"
#include "core/resources/ResourceMgr.h"
#include "engine/bundles/BundleCache.h"
#include "engine/bundles/BundleWriter.h"
#include "engine/storage/Files.h"
#include "engine/tasks/Scheduler.h"
#include "engine/web/Url.h"
#include "tests/core/resources/BundleStoreTest.h"

namespace {

using AB::Bundles;
using Qelt::ResourceMgr;
using Delivery = HttpAnswer::Delivery;

class BundleUpgrade : public BundleStoreTest {
protected:
    // The versions differ only in the text of their one asset, so loading a.txt shows which
    // version is in use.
    static std::vector<TestBundle> Version(const std::string& text) { return {{"a.ab", {{"a.txt", text}}}}; }

    // A failed ASSERT leaves only this helper; the calling test continues.
    void Upgrade() { ASSERT_TRUE(RunToEnd(Bundles::UpgradeChangedBundles())); }
};

TEST_F(BundleUpgrade, DownloadsEightAtATimeAndTheProgressReachesTheTotal) {
    std::vector<TestBundle> bundles;
    for (int number = 0; number < 20; ++number) bundles.push_back({std::to_string(number)});
    Start({bundles[0]}, bundles);
    std::vector<std::pair<float, float>> reports;
    int timesOver = 0;

    Scheduler::Start(Bundles::UpgradeChangedBundles([&](float done, float total) { reports.emplace_back(done, total); },
                                                    [&] { ++timesOver; }));

    // The first eight downloads start within the call to Start, and each has reported once. The
    // next ones begin only when one of these has ended.
    EXPECT_EQ(reports.size(), 8);
    ASSERT_TRUE(RunUntil([&] { return timesOver == 1; }));
    // Bundle 0 is shipped unchanged, so 19 files are downloaded. None has assets, and the total
    // relies on all files being equally large.
    const float total = 19 * offered.Read("AssetBundles/1").size();
    EXPECT_EQ(reports.back(), std::pair(total, total));
    EXPECT_TRUE(std::ranges::is_sorted(reports));
    EXPECT_EQ(Downloads("0"), 0);
    EXPECT_TRUE(Bundles::GetChangedList().IsEmpty());
}

TEST_F(BundleUpgrade, ManyConsecutiveFailuresStopTheDownloads) {
    const auto version = [](const std::string& text) {
        std::vector<TestBundle> bundles;
        for (int number = 0; number < 200; ++number) bundles.push_back({std::to_string(number)});
        for (TestBundle& bundle : bundles) bundle.assets = {{bundle.name + ".txt", text}};
        return bundles;
    };
    Start(version("old"), version("new"));
    for (int number = 0; number < 200; ++number) {
        // Only 0, 20, 40, 60 and 80 can be downloaded. The 19 failures between two successes must
        // not end the run, so 99 is still requested, but the unbroken row from 81 onwards must end
        // it before 199.
        const bool isThere = number < 100 && number % 20 == 0;
        if (!isThere) std::filesystem::remove(offered / "AssetBundles" / std::to_string(number));
    }
    Upgrade();

    EXPECT_EQ(Downloads("99"), 1) << "single successes must reset the count of failures";
    EXPECT_EQ(ResourceMgr::LoadText("199.txt"), "old");
    // Checked after the load above, this also shows that loading the shipped version does not
    // contact the server.
    EXPECT_EQ(Downloads("199"), 0);
    EXPECT_EQ(log.Count("the server stopped responding"), 1);
}

TEST_F(BundleUpgrade, ASilentServerIsWaitedForOnlyOnce) {
    std::vector<TestBundle> bundles;
    for (int number = 0; number < 20; ++number) bundles.push_back({std::to_string(number)});
    Start({}, bundles);
    for (const TestBundle& bundle : bundles) {
        server.Handle("/AssetBundles/" + bundle.name, [&](const HttpRequest&) {
            // Advances the test clock instead of waiting. The eight downloads that run together, 0
            // to 7, all meet the silence, and after that no further one is started.
            clock.Advance(11);
            return HttpAnswer{.delivery = Delivery::Raw};
        });
    }
    Upgrade();
    EXPECT_EQ(Downloads("7"), 1);
    EXPECT_EQ(Downloads("8"), 0);
}

TEST_F(BundleUpgrade, TimeInTheBackgroundDoesNotCountAsSilence) {
    std::vector<TestBundle> bundles;
    for (int number = 0; number < 20; ++number) bundles.push_back({std::to_string(number)});
    Start({}, bundles);
    for (const char* bundle : {"0", "1", "2", "3", "4", "5", "6", "7"}) {
        server.Answer(std::string("/AssetBundles/") + bundle, {.status = 503});
    }
    bool isOver = false;
    Scheduler::Start(Bundles::UpgradeChangedBundles({}, [&] { isOver = true; }));
    Time::SetSuspended(true);
    clock.Advance(60);
    Time::SetSuspended(false);
    ASSERT_TRUE(RunUntil([&] { return isOver; }));
    // The eight refused bundles remain and the other twelve were downloaded. If the 60 seconds in
    // the background counted as silence, the run would stop early and leave more.
    EXPECT_EQ(Bundles::GetChangedList().Size(), 8);
}

TEST_F(BundleUpgrade, AnInvalidDownloadIsNotCachedAndTheShippedBundleIsUsed) {
    Start(Version("old"), Version("new"));
    const std::string file = offered.Read("AssetBundles/a.ab");
    // The first answer has the right content but an error status. The third is an intact bundle of
    // the old version, which only a comparison with the expected hash can reject.
    const HttpAnswer answers[] = {{.status = 500, .body = file},
                                  {.body = "<html>Please sign in</html>"},
                                  {.body = shipped.Read("AssetBundles/a.ab")},
                                  {.body = file, .delivery = Delivery::CutBody}};
    for (const HttpAnswer& answer : answers) {
        log.Clear();
        server.Answer("/AssetBundles/a.ab", answer);
        Upgrade();
        EXPECT_EQ(log.Count("UpgradeBundle: Fail to download a.ab, "), 1);
        EXPECT_EQ(Bundles::GetChangedList().Size(), 1);
    }

    EXPECT_EQ(ResourceMgr::LoadText("a.txt"), "old");
    EXPECT_EQ(Downloads("a.ab"), std::ssize(answers)) << "the load must not wait for the server again";
}

TEST_F(BundleUpgrade, TheCachedVersionIsUsedUntilTheNextIsComplete) {
    Start(Version("1"), Version("2"));
    Upgrade();
    // Read before the next initialisation, after which the table holds the hash of version 3.
    const Hash128 second = Bundles::GetHash128("a.ab");
    WriteStore(offered, Version("3"));
    ASSERT_TRUE(RunToEnd(AB::Assets::Initialize()));
    // Only the first request for version 3 fails. The load then falls back to the cached version 2
    // rather than the older shipped one, and the upgrade below succeeds.
    server.AnswerOnce("/AssetBundles/a.ab", {.status = 503});

    const auto entry = AB::Assets::LoadAsset("a.txt");
    ASSERT_TRUE(RunUntil([&] { return entry->isDone(); }));
    EXPECT_EQ(ResourceMgr::LoadText("a.txt"), "2");

    Upgrade();
    EXPECT_TRUE(Bundles::GetChangedList().IsEmpty());
    EXPECT_TRUE(BundleCache::IsVersionCached("a.ab", second));
    // A completed upgrade keeps the previous version in the cache; this call removes it.
    Bundles::KeepContent();
    EXPECT_FALSE(BundleCache::IsVersionCached("a.ab", second));
}

TEST_F(BundleUpgrade, ADamagedCachedFileIsDownloadedAgain) {
    Start(Version("old"), Version("new"));
    Upgrade();
    const auto cached = Files::FilesIn(persistentFolder / "BundleCache/a.ab")->at(0);
    // The replacement is a readable bundle of the wrong version, so the mere presence of a cached
    // file is not enough.
    ASSERT_TRUE(Files::WriteText(cached, shipped.Read("AssetBundles/a.ab")));

    Upgrade();

    EXPECT_EQ(Downloads("a.ab"), 2);
    EXPECT_EQ(ResourceMgr::LoadText("a.txt"), "new");
}

TEST_F(BundleUpgrade, DownloadsLargeBundles) {
    // 50 << 20 is 52,428,800 bytes, and random content cannot be made smaller by compression.
    const Bytes film = SecureRandomBytes(50 << 20);
    BundleWriter writer;
    writer.Add("film.bytes", film);
    const Bytes file = writer.Finish();
    const std::string text(AsText(file));
    server.Answer("/film.ab", {.body = text});
    for (const std::string& url : {server.Url("/film.ab"), Url::OfFile(persistentFolder.Write("film.ab", text))}) {
        // Different names keep the second request from being served by what the first one cached.
        const std::string name = Url::IsWebAddress(url) ? "web" : "file";
        const auto request = BundleRequest::Download({.name = name, .url = url, .hash = Hash128::Of(file)});
        request->Finish();
        ASSERT_EQ(request->Error(), "") << url;
        EXPECT_EQ(request->File().AllBytes().size(), file.size());
    }
}

TEST_F(BundleUpgrade, ASilentServerMakesTheRequestFail) {
    // One server sends nothing and the other stops within the body. Without the limit of 0.2
    // seconds, Finish would wait on both.
    for (const Delivery delivery : {Delivery::Silence, Delivery::StalledBody}) {
        server.Answer("/a.ab", {.body = "the body", .delivery = delivery});
        const auto request =
            BundleRequest::Download({.name = "a.ab", .url = server.Url("/a.ab"), .stallSeconds = 0.2f});
        request->Finish();
        EXPECT_NE(request->Error(), "");
    }
}

TEST_F(BundleUpgrade, ReportsProgressWithoutAContentLength) {
    // 3e8 is hexadecimal for 1000, the length of the chunk. With chunked encoding the answer has
    // no total length, so the progress relies on the size given in the request.
    const std::string chunk = "3e8\r\n" + std::string(1000, 'x');
    server.Answer("/a.ab",
                  {.body = chunk, .headers = {{"Transfer-Encoding", "chunked"}}, .delivery = Delivery::StalledBody});
    const auto request =
        BundleRequest::Download({.name = "a.ab", .url = server.Url("/a.ab"), .size = 2000, .stallSeconds = 5});
    // 1000 of 2000 bytes is half the body, yet the expected progress lies between 0.2 and 0.3, so
    // receiving the body makes up only about half of the whole.
    EXPECT_TRUE(RunUntil([&] { return request->Progress() > 0.2f; }));
    EXPECT_LT(request->Progress(), 0.3f);
}

TEST_F(BundleUpgrade, AnExceptionOfTheProgressCallbackDoesNotBlockTheRun) {
    Start(Version("old"), Version("new"));

    // The exception must end neither the run nor the download, so the new version is there
    // afterwards.
    EXPECT_TRUE(RunToEnd(Bundles::UpgradeChangedBundles([](float, float) { throw std::runtime_error("no bar"); })));
    EXPECT_EQ(ResourceMgr::LoadText("a.txt"), "new");
}

}  // namespace
