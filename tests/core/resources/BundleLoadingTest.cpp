/*
 * Checks how bundles and the assets in them are loaded, from the shipped folder or from the test
 * server, and how they are released. Each test describes its bundles by name, assets and
 * dependencies, and Start writes them out and initialises the tables. Loads then run either in the
 * background, where frames must pass until they are done, or synchronously within one call.
 * Several tests change files after Start, so that the tables still promise content that is damaged
 * or gone.
 */
#include "base/Format.h"
#include "core/resources/ResourceMgr.h"
#include "engine/content/TextAsset.h"
#include "engine/graphics/assets/PictureFile.h"
#include "engine/graphics/assets/Texture.h"
#include "engine/scene/Scenes.h"
#include "tests/core/resources/BundleStoreTest.h"

namespace {

using AB::Assets;
using AB::Bundles;
using Qelt::ResourceMgr;
using testing::ElementsAre;
using testing::IsEmpty;

using BundleLoading = BundleStoreTest;

TEST_F(BundleLoading, ASharedDependencyIsHeldOnlyByTheBundleThatLoadedItFirst) {
    // Loading a first loads b, which loads c. b then skips a, because a is already being loaded,
    // and a skips c, because b holds it. Each skip logs a warning with the name of the bundle that
    // skips, so b comes before a. c ends up with a single reference.
    Start({{"a", {}, {"b", "c"}}, {"b", {}, {"c", "a"}}, {"c"}});

    const auto a = Bundles::LoadAsync("a");

    ASSERT_EQ(a->dependencies.size(), 1);
    ASSERT_EQ(a->dependencies[0]->dependencies.size(), 1);
    EXPECT_EQ(a->dependencies[0]->dependencies[0]->references, 1);
    EXPECT_THAT(log.Texts(LogLevel::Warning), ElementsAre("Cyclic dependence b", "Cyclic dependence a"));
    EXPECT_EQ(Bundles::Load("a"), a);
    EXPECT_EQ(a->references, 2);
}

TEST_F(BundleLoading, ATemplateCanIncludeOneOfABundleFromAnEarlierLoad) {
    Start({{"a", {}, {"b", "c"}},
           {"b", {{"Assets/B.prefab", "{}"}}},
           {"c", {{"Assets/C.prefab", R"({"include": "Assets/B.prefab"})"}}, {"b"}}});
    // This load makes a the holder of b, so c does not list b among its own dependencies. The
    // include in C.prefab must still find B.prefab.
    Bundles::LoadAsync("a");

    EXPECT_TRUE(ResourceMgr::LoadGameObject("Assets/C.prefab"));
    EXPECT_THAT(log.Errors(), IsEmpty());
}

TEST_F(BundleLoading, ASynchronousLoadFailsOnlyDuringADownload) {
    const TestBundle local{"local", {{"a.txt", "a"}, {"b.txt", "b"}}};
    Start({local}, {local, {"remote", {{"c.txt", "c"}, {"d.txt", "d"}}}});

    const auto a = Assets::LoadAsset("a.txt");
    // Starts the download of "remote", which cannot finish before a frame runs. Until then the
    // synchronous loads below return nothing for assets of that bundle, while "b.txt" is available
    // because its bundle is shipped.
    const auto c = Assets::LoadAsset("c.txt");

    EXPECT_EQ(ResourceMgr::LoadText("a.txt"), std::nullopt) << "the entry itself is still loading";
    EXPECT_EQ(ResourceMgr::LoadText("b.txt"), "b");
    EXPECT_EQ(ResourceMgr::LoadText("d.txt"), std::nullopt);
    EXPECT_EQ(c->progress(), 0);
    ASSERT_TRUE(RunUntil([&] { return a->isDone() && c->isDone(); }));
    EXPECT_EQ(ResourceMgr::LoadText("c.txt"), "c");
    EXPECT_EQ(ResourceMgr::LoadText("d.txt"), "d");
}

TEST_F(BundleLoading, ASynchronousLoadWaitsForItsDependencies) {
    const TestBundle local{"local", {{"Assets/A.prefab", R"({"include": "Assets/B.prefab"})"}}, {"remote"}};
    Start({local},
          {local, {"remote", {{"Assets/B.prefab", R"({"children": [{"name": "Part"}]})"}}, {"deeper"}}, {"deeper"}});
    // The download of "remote" is already under way when the prefab is requested. Unlike a load
    // from the downloading bundle itself, a load that needs it as a dependency waits, and this
    // includes "deeper", the dependency of the dependency.
    Bundles::LoadAsync("remote");

    const auto object = ResourceMgr::LoadGameObject("Assets/A.prefab");

    ASSERT_TRUE(object);
    EXPECT_TRUE(object->Find("Part"));
    EXPECT_THAT(log.Errors(), IsEmpty());
}

TEST_F(BundleLoading, ASynchronousLoadDownloadsWithoutAFrame) {
    Start({{"other"}}, {{"remote", {{"a.txt", "a"}}}});

    EXPECT_EQ(ResourceMgr::LoadText("a.txt"), "a");
    // The downloaded bundle is now cached, so an upgrade has nothing left to fetch.
    EXPECT_TRUE(Bundles::GetChangedList().IsEmpty());
}

TEST_F(BundleLoading, AMissingDependencyFailsABackgroundLoad) {
    Start({{"a", {{"a.txt", "a"}}, {"b"}}, {"b"}});
    // The file is removed after Start, so the manifest still lists b and the failure only shows
    // while loading.
    std::filesystem::remove(shipped / "AssetBundles/b");

    const auto entry = Assets::LoadAsset("a.txt");

    ASSERT_TRUE(RunUntil([&] { return entry->isDone(); }));
    EXPECT_FALSE(entry->asset);
    EXPECT_TRUE(log.Contains("Falied to load Dependencies b : b LoadFromFileAsync falied."));
}

TEST_F(BundleLoading, ABundleIsNotReturnedWhileADependencyHasNoContent) {
    Start({{"other"}}, {{"a", {{"a.txt", "a"}}, {"b"}}, {"b"}});
    std::filesystem::remove(offered / "AssetBundles/b");

    const auto bundle = Bundles::LoadAsync("a");

    ASSERT_TRUE(RunUntil([&] { return bundle->isDone(); }));
    // The file of a did arrive, but its content is withheld because b could not be loaded.
    EXPECT_FALSE(bundle->assetBundle());
}

TEST_F(BundleLoading, ANameWithSpacesAndSymbolsIsDownloaded) {
    // In a URL an unescaped # would start the fragment and ? the query, so the server would be
    // asked for a shorter name.
    Start({{"other"}}, {{"a b#c?.ab", {{"a.txt", "a"}}}});

    EXPECT_EQ(ResourceMgr::LoadText("a.txt"), "a");
}

TEST_F(BundleLoading, ADamagedAssetIsLoggedAndTheRestOfItsBundleLoads) {
    Start({{"a", {{"a.txt", "sound"}, {"b.txt", "damaged"}}}});
    std::string file = shipped.Read("AssetBundles/a");
    // Flips one bit in the last byte, which belongs to b.txt. Damage is detected for each asset,
    // so a.txt stays usable.
    file.back() ^= 1;
    shipped.Write("AssetBundles/a", file);

    EXPECT_EQ(ResourceMgr::LoadText("a.txt"), "sound");
    EXPECT_EQ(ResourceMgr::LoadText("b.txt"), std::nullopt);
    EXPECT_THAT(log.Errors(), ElementsAre("b.txt: the asset is damaged"));
}

TEST_F(BundleLoading, ANameThatAddressesAnotherFolderIsRejected) {
    const TestBundle escaping{"../outside", {{"a.txt", "a"}}};
    // Both kinds of slash are covered. The one request expected below is for the manifest; neither
    // bundle is asked for.
    Start({escaping}, {escaping, {"..\\other"}});

    ASSERT_TRUE(RunToEnd(Bundles::UpgradeChangedBundles()));

    EXPECT_EQ(ResourceMgr::LoadText("a.txt"), std::nullopt);
    EXPECT_EQ(log.Count("is not allowed as the name of a bundle"), 2);
    EXPECT_EQ(server.Requests().size(), 1);
}

TEST_F(BundleLoading, AnEndlessChainOfDependenciesFails) {
    AB::BundleDatas manifest;
    // Each bundle depends on the next. Following 50,000 links by recursion could exhaust the
    // stack, so the load has to give up with an error and log it once.
    for (int link = 0; link < 50'000; ++link) {
        manifest.Datas.Add(std::to_string(link),
                           {.bundleInPack = true, .bundleDependencies = {{std::to_string(link + 1)}}});
    }
    ASSERT_TRUE(Bundles::InitBundleManifest(manifest.ToFile()));

    EXPECT_TRUE(Bundles::Load("0")->error());
    EXPECT_EQ(log.Count("is too long"), 1);
}

TEST_F(BundleLoading, AnEndlessChainOfAssetsFails) {
    TestBundle chain{"chain", {}, {}};
    for (int link = 0; link < 20'000; ++link) {
        chain.assets[Format("Assets/{0}.prefab", link)] =
            Format(R"({{"components": {{"GetRootNode": {{"root": "Assets/{0}.prefab"}}}}}})", link + 1);
    }
    Start({chain});

    // Unlike a chain of bundles, a chain of assets is cut at some depth and the first object is
    // still returned.
    EXPECT_TRUE(ResourceMgr::LoadGameObject("Assets/0.prefab"));
    EXPECT_EQ(log.Count("is too long"), 1);
}

TEST_F(BundleLoading, ASceneBundleReturnsNoAssetsButItsSceneLoadsByName) {
    Start({{"map.scene", {{"Scenes/Map.scene", R"({"children": [{"name": "Ground"}]})"}}}});

    EXPECT_TRUE(Scenes::Load("Map", SceneMode::Additive));
    EXPECT_TRUE(Scenes::Find("Ground"));
    EXPECT_FALSE(ResourceMgr::LoadGameObject("Scenes/Map.scene"));
}

TEST_F(BundleLoading, ReleasedBundlesKeepTheirAssetsAndUnloadedOnesDestroyThem) {
    const Picture picture(2, 1, Color32{1, 2, 3, 255});
    const std::string png(AsText(PictureFile::EncodePng(picture)));
    Start({{"a", {{"a.txt", "a"}, {"a.png", png}}, {"b"}}, {"b", {{"b.txt", "b"}}}, {"c", {{"c.txt", "c"}}}});
    const auto a = Bundles::Load("a");
    const auto kept = a->LoadAsset<TextAsset>("a.txt");
    const auto texture = a->LoadAsset<Texture>("a.png");
    // A weak pointer observes the lifetime of the file without extending it.
    const std::weak_ptr file = a->assetBundle();
    const auto destroyed = Bundles::Load("c")->LoadAsset<TextAsset>("c.txt");
    ASSERT_TRUE(kept && destroyed);

    Bundles::Unload(*a);
    Bundles::Update();
    Bundles::Update();
    // Destroys the assets of c at once, so the handle "destroyed" becomes empty. Unload above only
    // gives up a reference, and the assets loaded from a survive.
    Bundles::UnloadBundle("c");

    EXPECT_TRUE(kept);
    // With its pixels released, the texture has to read them again from the file of the closed
    // bundle. It therefore keeps that file alive until it is destroyed itself.
    texture->ReleasePixels();
    EXPECT_EQ(texture->Pixels(), picture);
    EXPECT_FALSE(file.expired());
    DestroyNow(texture);
    RunFrame();
    EXPECT_TRUE(file.expired()) << "only the texture still needed the closed bundle";
    EXPECT_FALSE(destroyed);
    EXPECT_FALSE(Content::Exists("a.txt") || Content::Exists("b.txt") || Content::Exists("c.txt"));
    EXPECT_THAT(log.Errors(), ElementsAre("UnloadBundle:c"));
}

}  // namespace
