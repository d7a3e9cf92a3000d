/*
 * Runs ResourceBoot against a test web server and checks what is downloaded and which content the
 * client uses afterwards. The fixture packs the same content twice with only the background colour
 * changed: the red pack becomes the client's own data and the lime one is served as the update.
 * Boot performs a whole start, and ScreenAfterReload then tells by the colour of one pixel which
 * loading screen is in use. The other checks read the version in the settings, the asset path and
 * the requests that reached the server.
 */
#include "app/boot/ResourceBoot.h"

#include "app/loading/LogoLoading.h"
#include "base/Format.h"
#include "core/resources/ResourceMgr.h"
#include "core/resources/assets/Assets.h"
#include "engine/bundles/MountedBundle.h"
#include "engine/scene/Scenes.h"
#include "engine/storage/Folders.h"
#include "engine/storage/Settings.h"
#include "engine/ui/graphics/Text.h"
#include "packer/Packer.h"
#include "tests/support/DrawingTest.h"
#include "tests/support/web/TestWebServer.h"

namespace {

using Qelt::ResourceMgr;
using testing::ElementsAre;
using testing::IsEmpty;
using testing::StartsWith;

// Used twice: written as the prefab that gets packed, and built directly as the screen in the
// scene. The stretched image covers the whole canvas, so one pixel is enough to tell its colour.
constexpr char kScreen[] = R"({"name": "Screen", "layer": 5,
    "components": {"Canvas": {}, "CanvasScaler": {},
                   "LogoLoading": {"_UIRootCanvasScaler": ".", "m_Slider": "Bar", "m_Label": "Label"}},
    "children": [{"components": {"UiRect": {"anchors": "Stretch"}, "Image": {"sprite": "Assets/Loading/back.png"}}},
                 {"name": "Bar", "components": {"Slider": {"maxValue": 100}}},
                 {"name": "Label", "active": false, "components": {"Text": {}}}]})";

/// A client whose own content has a red loading screen, and a web server whose content has a green one.
class ResourceUpdate : public DrawingTest {
protected:
    ResourceUpdate() {
        content.Write("bundles.json", R"({"builtIn": ["Assets/Loading"], "folders": ["Assets"],
                                          "loadingScreen": "Assets/Loading/Screen.prefab"})");
        content.Write("Assets/Loading/Screen.prefab", kScreen);
        content.Write("Assets/Loading/Loading.spriteatlas", "{}");
        content.Write("Assets/news.txt", "news");
        // Each call overwrites the same picture, so the packs differ in nothing else and only the
        // bundle of the loading screen counts as changed.
        PackWithBackground("red", shipped);
        PackWithBackground("lime", offered);
        Folders::SetData(shipped.Path());
        server.ServeFolder(offered.Path());
        version = offered.Read("dlc/android/version.txt");
        // With a version "abc" this is "/dlc/android/abc/AssetBundles/". It can be built only
        // after packing, which writes the version file.
        store = "/dlc/android/" + version + "/AssetBundles/";
        EXPECT_TRUE(MountedBundle::Open(shipped / "BuiltIn.bundle"));
        Build(kScreen);
    }

    // In SVG "lime" is the full green 00FF00, whereas "green" is the darker 008000.
    void PackWithBackground(std::string_view color, const TemporaryFolder& data) {
        content.Write("Assets/Loading/back.svg", Format(R"(<svg xmlns="http://www.w3.org/2000/svg" width="8" height="8">
                                <rect width="8" height="8" fill="{0}"/></svg>)",
                                                        color));
        EXPECT_THAT(Packer::Pack({{content.Path()}, cache.Path(), data.Path()}), IsEmpty());
    }

    // A failed ASSERT leaves only this method; the calling test goes on.
    void Boot(std::string cdnUrl, ResourceBoot::Build build = ResourceBoot::Build::Live) {
        ResourceBoot boot(build);
        ASSERT_TRUE(RunToEnd(boot.InitVerRes(std::move(cdnUrl))));
    }

    Color32 ScreenAfterReload() {
        LogoLoading::Reload();
        // The pixel is read after a further frame, because the reloaded screen has to be drawn
        // first.
        RunFrame();
        return PixelAt(32, 32);
    }

    TemporaryFolder content;
    TemporaryFolder cache;
    TemporaryFolder shipped;
    TemporaryFolder offered;
    TestWebServer server;
    std::string version;
    std::string store;
};

TEST_F(ResourceUpdate, OnlyTheChangedLoadingScreenIsDownloadedAndShownAfterReload) {
    Boot(server.Url());

    // The list is exact: a request for any bundle other than the loading screen would fail here.
    EXPECT_THAT(server.RequestedPaths(),
                ElementsAre("/dlc/android/version.txt", store + "AssetBundles_size", store + "LogoLoading.prefab.ab"));
    EXPECT_EQ(Settings::GetString("Entrance_Info_res_version"), version);
    EXPECT_EQ(LogoLoading::Progress(), 100);
    EXPECT_EQ(Scenes::Find("Screen")->Find("Label")->GetComponent<Text>()->GetText(), "0.00m/0.00m");
    // The download alone must not change the visible screen; it turns green only after the reload.
    EXPECT_THAT(PixelAt(32, 32), LooksLike(kRed));
    EXPECT_THAT(ScreenAfterReload(), LooksLike(kGreen));
    EXPECT_THAT(log.Errors(), IsEmpty());
}

TEST_F(ResourceUpdate, AnInterruptedDownloadKeepsTheOldLoadingScreen) {
    const std::string older = shipped.Read("AssetBundles/LogoLoading.prefab.ab");
    // Stands for an earlier download, so there is a file that the broken transfer could damage.
    persistentFolder.Write("LogoLoading.prefab.ab", older);
    const std::string path = store + "LogoLoading.prefab.ab";
    // substr(1) drops the leading slash, which turns the request path into a path relative to the
    // offered folder.
    server.Answer(path, {.body = offered.Read(path.substr(1)), .delivery = HttpAnswer::Delivery::CutBody});

    Boot(server.Url());
    server.Stop();

    EXPECT_THAT(ScreenAfterReload(), LooksLike(kRed));
    EXPECT_EQ(ResourceMgr::LoadText("Assets/news.txt"), "news");
    EXPECT_THAT(log.Errors(), ElementsAre(StartsWith("UpgradeBundle: Fail to download LogoLoading.prefab.ab")));
}

TEST_F(ResourceUpdate, WithoutAnAnswerFromTheServerTheShippedContentIsUsed) {
    server.Stop();
    Boot(server.Url());

    EXPECT_EQ(AB::Assets::AssetPath(), "/");
    EXPECT_TRUE(log.Contains("GetVersion: Fail to get version file from cdn url, "));
    EXPECT_EQ(ResourceMgr::LoadText("Assets/news.txt"), "news");
}

TEST_F(ResourceUpdate, InvalidVersionsAndServersAreIgnored) {
    // Covers an empty answer, parent folders, a query, a web page and a second line. Each is given
    // once and used up by the Boot that follows.
    for (const char* answer : {"", "..", "../../elsewhere", "1?x=", "<html>Welcome</html>", "1\n2"}) {
        server.AnswerOnce("/dlc/android/version.txt", {.body = answer});
        Boot(server.Url());
        EXPECT_EQ(AB::Assets::AssetPath(), "/") << answer;
    }
    // The offered folder holds a valid version file, so only the kind of address can be the reason
    // to ignore it.
    Boot("file://" + offered.Path().string() + "/");

    EXPECT_EQ(AB::Assets::AssetPath(), "/");
    EXPECT_FALSE(Settings::Has("Entrance_Info_res_version"));
}

TEST_F(ResourceUpdate, ShippedContentLoadsWithoutAServer) {
    ResourceBoot boot(ResourceBoot::Build::Demo);
    ASSERT_TRUE(RunToEnd(boot.LoadShippedRes()));

    EXPECT_EQ(ResourceMgr::LoadText("Assets/news.txt"), "news");
    EXPECT_THAT(log.Errors(), IsEmpty());
}

TEST_F(ResourceUpdate, ALocalContentServerHasPriorityAndOnlyTheDemoDownloadsFromIt) {
    const std::string base = server.Url("/dlc/android/");
    // The newline is part of the test: the stored address below must equal the base without it.
    shipped.Write("localcdn.txt", base + "\n");

    Boot("http://unused.invalid/");
    EXPECT_EQ(Settings::GetString("Entrance_Info_cdn_url"), base);
    // The base already ends with a slash, so the expected path has two slashes before the version.
    EXPECT_EQ(AB::Assets::AssetPath(), base + "/" + version + "/");
    EXPECT_EQ(persistentFolder.Read("LogoLoading.prefab.ab"), "");

    // No address is passed, so the green screen can only come from the server named in
    // localcdn.txt.
    Boot("", ResourceBoot::Build::Demo);
    EXPECT_THAT(ScreenAfterReload(), LooksLike(kGreen));
}

}  // namespace
