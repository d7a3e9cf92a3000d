/*
 * Follows a web asset from its request through download, storage on disk and manifest to the
 * caller's callback, against a local test server. Ask counts requests, its callback collects the
 * answers, and AwaitAnswers runs frames until both numbers agree. Restart drops what is in memory,
 * so a later answer must come from the disk or from the server. The number of server requests then
 * tells which of the two it was.
 */
#include "core/resources/web/WebAssets.h"

#include "core/resources/ResourceMgr.h"
#include "core/resources/web/WebAssetText.h"
#include "core/resources/web/WebAssetsCaching.h"
#include "engine/graphics/assets/PictureFile.h"
#include "engine/graphics/assets/Texture.h"
#include "engine/storage/Files.h"
#include "engine/web/Url.h"
#include "tests/support/EngineTest.h"
#include "tests/support/web/TestWebServer.h"

namespace {

using Caching = Qelt::WebAssetsCaching;
using Qelt::ResourceMgr;
using Qelt::WebAssetCache;
using testing::ElementsAre;
using testing::IsEmpty;

class WebAssetsTest : public EngineTest {
protected:
    WebAssetsTest() { Restart(); }

    /// Discards everything that is not on the disk.
    void Restart() { EXPECT_TRUE(RunToEnd(Qelt::WebAssets::Instance()->Initialize())); }

    void Ask(const std::string& version) {
        // A missing text is recorded as "nothing", so a failed load counts as an answer too and
        // AwaitAnswers can end.
        ResourceMgr::LoadWebText(url, version,
                                 [this](const auto& text) { answers.push_back(text.value_or("nothing")); });
        ++asked;
    }

    void AwaitAnswers() {
        ASSERT_TRUE(RunUntil([&] { return answers.size() == asked; }));
    }

    // Restarts first, so that the list shows what was really stored; an unreadable manifest counts
    // as an empty list.
    std::vector<WebAssetCache> ListedOnDisk() {
        Restart();
        return Caching::ReadManifest().value_or(Qelt::WebAssetsCachingManifest()).assetCaches;
    }

    TestWebServer server;
    const std::string url = server.Url("/news");
    std::vector<std::string> answers;
    size_t asked = 0;
};

TEST_F(WebAssetsTest, AVersionIsDownloadedOnceForAllCallersAndAllRuns) {
    server.Answer("/news", {.body = "one"});
    Ask("1");
    Ask("1");
    AwaitAnswers();
    Ask("1");
    // No frame has run since the third request.
    EXPECT_EQ(answers.size(), 3) << "a loaded asset is returned at once";
    Restart();
    Ask("1");
    AwaitAnswers();

    EXPECT_THAT(answers, ElementsAre("one", "one", "one", "one"));
    // Four answers from one request: the second caller joined the running download, the third was
    // served from memory and the fourth from disk.
    EXPECT_EQ(server.Requests().size(), 1);
}

TEST_F(WebAssetsTest, OverlappingVersionsLoadInOrderAndEachNotifiesItsOwnCaller) {
    // The first answer is slower than the second, so downloads running side by side would finish
    // in the wrong order. Only two answers are queued, so both callers of version 2 must share
    // one.
    server.AnswerOnce("/news", {.body = "one", .delaySeconds = 0.1f});
    server.AnswerOnce("/news", {.body = "two"});
    Ask("1");
    Ask("2");
    Ask("2");
    AwaitAnswers();

    EXPECT_THAT(answers, ElementsAre("one", "two", "two"));
    EXPECT_THAT(ListedOnDisk(), ElementsAre(WebAssetCache{url, "2"}));
    EXPECT_EQ(Caching::LoadFromCache(url), ToBytes("two"));
}

TEST_F(WebAssetsTest, AFailedDownloadNotifiesKeepsTheVersionAndCanBeRepeated) {
    for (const HttpAnswer& answer : {HttpAnswer{.status = 500}, {.body = "one"}, {.status = 404, .body = "no"}}) {
        server.AnswerOnce("/news", answer);
    }
    // The first attempt fails with 500 and the second stores "one". Version 2 then meets the 404,
    // so its caller gets the older text and the manifest keeps version 1.
    for (const char* version : {"1", "1", "2"}) {
        Ask(version);
        AwaitAnswers();
    }

    EXPECT_THAT(answers, ElementsAre("nothing", "one", "one"));
    EXPECT_EQ(log.Count("[WebAsset] Failed to download asset " + url + ": "), 2);
    EXPECT_THAT(ListedOnDisk(), ElementsAre(WebAssetCache{url, "1"}));
}

TEST_F(WebAssetsTest, AUrlCannotAddressALocalFile) {
    // The file lies in the cache folder itself, and even there its file address must be refused
    // without yielding data.
    const Files::Path file = Caching::CachingPath() / "private";
    ASSERT_TRUE(Files::Write(file, AsBytes("token")));

    const auto asset = ResourceMgr::LoadWebText(Url::OfFile(file), "1", nullptr);

    ASSERT_TRUE(RunUntil([&] { return asset->state != Qelt::WebAssetState::Downloading; }));
    EXPECT_FALSE(asset->data);
    EXPECT_EQ(log.Count("this is no web address"), 1);
}

TEST_F(WebAssetsTest, AListedFileThatIsMissingIsDownloaded) {
    Caching::WriteCache(url, "1", "gone");
    Restart();
    // The manifest still lists the file, so the entry alone must not be taken as proof that the
    // data exists.
    ASSERT_TRUE(std::filesystem::remove(Caching::GetAssetPath(url)));
    server.Answer("/news", {.body = "back"});
    Ask("1");
    AwaitAnswers();

    EXPECT_THAT(answers, ElementsAre("back"));
}

TEST_F(WebAssetsTest, AnExceptionOfACallbackDoesNotAffectTheNext) {
    server.Answer("/news", {.body = "one"});
    // This callback is the first of two for the same download; its exception must not keep the
    // second from being called.
    ResourceMgr::LoadWebText(url, "1", [](const auto&) { throw std::runtime_error("broken"); });
    Ask("1");
    AwaitAnswers();

    EXPECT_THAT(ListedOnDisk(), ElementsAre(WebAssetCache{url, "1"}));
    // ListedOnDisk has restarted, so the address is first requested as text again. Asking for the
    // same address and version as a texture must then throw.
    Ask("1");
    EXPECT_THROW(ResourceMgr::LoadWebTexture(url, "1", {}), std::invalid_argument);
}

TEST_F(WebAssetsTest, OnlyAValidPictureIsStoredAndCached) {
    server.AnswerOnce("/news", {.body = "<html>Please sign in</html>"});
    server.AnswerOnce("/news", {.body = std::string(AsText(PictureFile::EncodePng(Picture(5, 4))))});
    std::vector<int> widths;
    for (size_t attempt = 1; attempt <= 3; ++attempt) {
        ResourceMgr::LoadWebTexture(url, "1",
                                    [&](Ref<Texture> texture) { widths.push_back(texture ? texture->Width() : 0); });
        ASSERT_TRUE(RunUntil([&] { return widths.size() == attempt; }));
        // Forces each attempt to begin without loaded assets. The page of the first attempt was
        // not stored, so the second downloads again, and the third finds the picture on disk.
        Restart();
    }

    EXPECT_THAT(widths, ElementsAre(0, 5, 5));
    EXPECT_EQ(server.Requests().size(), 2);
}

TEST_F(WebAssetsTest, AFileHasOneEntryAndTheManifestCannotBeOverwritten) {
    Caching::WriteCache("a:b/c", "1", "first");
    // Both addresses map to the file "a.b.c", so this write must also replace the entry of the
    // first.
    Caching::WriteCache("a/b.c", "1", "second");
    // This name would map to the manifest's own file and is refused, as is the empty version
    // below.
    Caching::WriteCache("WebAssetsManifest", "1", "not a manifest");
    Caching::WriteCache("a", "", "no version");

    EXPECT_THAT(ListedOnDisk(), ElementsAre(WebAssetCache{"a/b.c", "1"}));
    EXPECT_EQ(persistentFolder.Read("WebAssets/a.b.c"), "second");
    EXPECT_TRUE(log.Contains("[WebAssetsCaching] Illegal arguments."));

    Caching::ClearCache(0);
    EXPECT_THAT(ListedOnDisk(), IsEmpty());
    EXPECT_FALSE(Files::Exists(persistentFolder / "WebAssets/a.b.c"));
}

TEST_F(WebAssetsTest, ACorruptManifestIsReplaced) {
    persistentFolder.Write("WebAssets/WebAssetsManifest", "garbage");
    Restart();
    Caching::WriteCache("a", "1", "text");

    // The one error comes from reading the garbage; the write that followed created a valid
    // manifest.
    EXPECT_EQ(log.Errors().size(), 1);
    EXPECT_THAT(ListedOnDisk(), ElementsAre(WebAssetCache{"a", "1"}));
}

}  // namespace
