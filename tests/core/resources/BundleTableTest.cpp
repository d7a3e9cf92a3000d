/*
 * Checks the tables that are built from the shipped and the remote manifest, and the rules that
 * turn asset paths into bundle, atlas and sprite names. The table tests write one or both stores,
 * run the initialisation to its end and then query Bundles. A remote manifest that cannot be used
 * is logged and the shipped one takes its place, so initialisation completes even if neither can
 * be read.
 */
#include "tests/core/resources/BundleStoreTest.h"

namespace {

using AB::Bundles;
using AB::Helper;
using testing::ElementsAre;
using testing::IsEmpty;
using testing::StartsWith;

using BundleTable = BundleStoreTest;

TEST_F(BundleTable, OnlyShippedVersionsAreMarked) {
    // A bundle counts as internal only if the remote version equals the shipped one. "changed.ab"
    // differs in its content, and "new.ab" was not shipped.
    Start({{"same.ab", {{"a.txt", "1"}}}, {"changed.ab", {{"b.txt", "1"}}}},
          {{"same.ab", {{"a.txt", "1"}}}, {"changed.ab", {{"b.txt", "2"}}}, {"new.ab", {}, {"same.ab"}}});

    EXPECT_TRUE(Bundles::IsInternal("same.ab"));
    EXPECT_FALSE(Bundles::IsInternal("changed.ab"));
    EXPECT_FALSE(Bundles::IsInternal("new.ab"));
    EXPECT_THAT(*Bundles::GetBundleDependencies("new.ab"), ElementsAre("same.ab"));
    // Bundle names are case-sensitive: an unknown spelling yields an empty hash and no error.
    EXPECT_EQ(Bundles::GetHash128("SAME.ab"), Hash128());
    EXPECT_THAT(log.Errors(), IsEmpty());
}

TEST_F(BundleTable, TheShippedManifestReplacesAnInvalidRemoteOne) {
    WriteStore(shipped, {{"a.ab"}});
    // The third answer is a well-formed manifest without bundles. It is rejected too, as accepting
    // it would leave the table empty. The last answer never completes, so the request has to give
    // up by itself.
    const HttpAnswer answers[] = {{.status = 404},
                                  {.body = "<html>Please sign in</html>"},
                                  {.body = std::string(AsText(AB::BundleDatas().ToFile()))},
                                  {.body = "cut short", .delivery = HttpAnswer::Delivery::CutBody},
                                  {.body = std::string(1000, '.'), .delivery = HttpAnswer::Delivery::StalledBody}};
    for (const HttpAnswer& answer : answers) {
        // Each answer must log exactly one error, so those of the previous round are removed.
        log.Clear();
        server.Answer("/AssetBundles/AssetBundles_size", answer);
        ASSERT_TRUE(RunToEnd(Bundles::Initialize()));
        EXPECT_THAT(log.Errors(),
                    ElementsAre(StartsWith("Bundles.Initialize: Fail to get net asset bundle manifest, ")));
        EXPECT_TRUE(Bundles::IsInternal("a.ab"));
    }
}

TEST_F(BundleTable, WithoutAManifestTheTablesAreEmpty) {
    shipped.Write("AssetBundles/AssetBundles_size", "garbage");

    ASSERT_TRUE(RunToEnd(Bundles::Initialize()));

    EXPECT_TRUE(Bundles::Table().IsEmpty());
    EXPECT_TRUE(log.Contains("Fail to get local asset bundle manifest, the manifest is corrupt"));
    EXPECT_TRUE(log.Contains("Fail to get source asset bundle manifest, "));
}

TEST_F(BundleTable, TheFirstOfDuplicatePathsAndAtlasNamesIsUsed) {
    // Paths are compared without regard to case. Atlases are compared by file name alone, so Main
    // and MAIN collide although their folders differ.
    Start({{"first.ab", {{"Assets/X.txt", ""}, {"Assets/UI/Main.spriteatlas", ""}}},
           {"second.ab", {{"assets/x.TXT", ""}, {"Other/MAIN.spriteatlas", ""}}}});

    EXPECT_EQ(Bundles::GetBundleName("ASSETS/X.TXT", false)->bundleName, "first.ab");
    EXPECT_EQ(Bundles::GetAtlasPath("mAin"), "assets/ui/main.spriteatlas");
    EXPECT_THAT(log.Errors(), testing::UnorderedElementsAre(
                                  "InitBundleManifest: duplicate asset path: assets/x.txt, bundleName = first.ab",
                                  "InitBundleManifest: duplicate atlas path: other/main.spriteatlas"));
}

TEST(BundleNames, AreDerivedFromPaths) {
    // The second argument selects one bundle for the whole folder: "merge" takes the place of the
    // file name. A path without a folder, such as "Bare", keeps its own name.
    EXPECT_EQ(Helper::ConvertToBundleName("Assets/UI/My Icons\\a.png", false), "assets.ui.my_icons.a.png.ab");
    EXPECT_EQ(Helper::ConvertToBundleName("Assets/UI/My Icons/a.png", true), "assets.ui.my_icons.merge.ab");
    EXPECT_EQ(Helper::ConvertToBundleName("Bare", true), "bare.ab");
    EXPECT_EQ(Helper::ConvertToAtlasName("A/B\\C.SpriteAtlas"), "BC");
    EXPECT_EQ(Helper::ConvertToAtlasName("A/.spriteatlas"), std::nullopt);
    // Only the last extension is removed, whatever its case. TrimTextAssetExt drops .txt only if
    // another extension remains.
    EXPECT_EQ(Helper::ConvertToAtlasSpriteName("run.1.JPG"), "run.1");
    EXPECT_EQ(Helper::ConvertToAtlasSpriteName("A/b.gif"), std::nullopt);
    EXPECT_EQ(Helper::TrimTextAssetExt("a.lua.txt"), "a.lua");
    EXPECT_EQ(Helper::TrimTextAssetExt("a.txt"), "a.txt");
    // A slash at the end of the base address must not be doubled in the path.
    for (const char* base : {"http://host/1", "http://host/1/"}) {
        AB::Assets::SetAssetPath(base);
        EXPECT_EQ(Helper::GetDataPath("a.ab"), "http://host/1/AssetBundles/a.ab");
    }
}

}  // namespace
