/*
 * Exercises loading from bundles through ResourceMgr, from a request by path to the asset, copy or
 * picture that the caller receives. The first fixture serves small bundles made in memory, the
 * second the shipped ones, which contain atlases. Many tests request something, run frames until
 * it arrives and then look at the reference count or the log. Timing matters throughout:
 * asynchronous answers need further frames, and a release of unused assets holds back the loads
 * that begin during it.
 */
#include "core/resources/ResourceMgr.h"

#include "core/resources/ResourceCache.h"
#include "core/resources/atlases/HookSpriteTextures.h"
#include "core/resources/atlases/UIAtlasLoader.h"
#include "engine/content/TextAsset.h"
#include "engine/graphics/assets/PictureFile.h"
#include "engine/tasks/Scheduler.h"
#include "engine/ui/graphics/Image.h"
#include "tests/core/resources/BundleStoreTest.h"
#include "tests/support/ShippedBundles.h"

namespace {

using AB::Assets;
using Qelt::ResourceMgr;
using testing::ElementsAre;
using testing::IsEmpty;

class Resources : public BundleStoreTest {
protected:
    // Runs after construction, when the member `bundles` below has been filled.
    void SetUp() override { Start(bundles); }

    // The picture is 3 pixels wide, and tests recognise it by that width. Badge shows the picture
    // through a sprite, while Box has none. The text is stored with a second extension, ".txt",
    // which some loads add themselves.
    const std::vector<TestBundle> bundles{
        {"a.ab",
         {{"Assets/Box.prefab", R"({"children": [{"name": "Lid"}]})"},
          {"Assets/Dot.png", std::string(AsText(PictureFile::EncodePng(Picture(3, 2))))},
          {"Assets/Badge.prefab", R"({"components": {"SpriteRenderer": {"sprite": "Assets/Dot.png"}}})"},
          {"Assets/Rows.tsv.txt", "id\n1"}}}};
};

TEST_F(Resources, EachLoadOfATemplateReturnsANewCopy) {
    const auto first = ResourceMgr::LoadGameObject("Assets/Box.prefab");
    // Other upper and lower case must lead to the same asset.
    const auto second = ResourceMgr::LoadGameObject("assets/BOX.prefab");

    EXPECT_NE(first, second);
    EXPECT_EQ(second->Name(), "Box(Clone)");
    EXPECT_TRUE(second->Find("Lid")->ActiveInHierarchy());
    // Each of the two copies holds one reference, and this call to LoadAsset adds the third.
    EXPECT_EQ(Assets::LoadAsset("Assets/Box.prefab")->references, 3);
    EXPECT_FALSE(ResourceMgr::LoadTexture("Assets/Box.prefab"));
}

TEST_F(Resources, AnAsynchronousLoadCallsBackInALaterFrameEvenIfCachedOrMissing) {
    ResourceMgr::LoadGameObject("Assets/Box.prefab");
    std::map<std::string, bool> answers;
    // Covers a cached template, one not loaded yet, an unknown path and an empty path.
    for (const char* path : {"Assets/Box.prefab", "Assets/Badge.prefab", "Assets/Missing.prefab", ""}) {
        ResourceMgr::LoadGameObjectAsync(
            path, [&](const std::string& asked, Ref<SceneObject> copy) { answers[asked] = bool(copy); });
    }

    // No frame has run since the requests, so even the cached template must not have answered yet.
    EXPECT_THAT(answers, IsEmpty());
    // Four requests give three answers: the empty path is only logged, while the unknown one calls
    // back with an empty copy.
    ASSERT_TRUE(RunUntil([&] { return answers.size() == 3; }));
    EXPECT_TRUE(answers["Assets/Box.prefab"] && answers["Assets/Badge.prefab"] && !answers["Assets/Missing.prefab"]);
    EXPECT_THAT(log.Errors(), ElementsAre("bundlePath is Null <= assets/missing.prefab",
                                          "LoadResources: Empty path, T is SceneObject"));
}

TEST_F(Resources, OnlySomeLoadsAppendTheExtensionOfTextsAndOnlyToLowerCasePaths) {
    // The asset is called "Rows.tsv.txt". Exists finds it without the last extension in either
    // case, LoadText only if the path ends in lower case, and LoadTextBytes and ExistsPrefab not
    // at all.
    EXPECT_TRUE(ResourceMgr::Exists("Assets/Rows.TSV"));
    EXPECT_FALSE(ResourceMgr::ExistsPrefab("Assets/Rows.tsv"));
    EXPECT_EQ(ResourceMgr::LoadText("Assets/Rows.TSV"), std::nullopt);
    EXPECT_EQ(ResourceMgr::LoadTextBytes("Assets/Rows.tsv"), std::nullopt);
    EXPECT_EQ(ResourceMgr::LoadText("Assets/Rows.tsv"), "id\n1");
    std::string header;
    *ResourceMgr::LoadTextStream("Assets/Rows.tsv") >> header;
    EXPECT_EQ(header, "id");
}

TEST_F(Resources, AnAssetRequestedBeforeTheTableIsLoadedStaysEmpty) {
    // The failed request leaves an empty entry behind. Once the bundle is there, Exists sees the
    // asset, but LoadText still answers from that entry.
    EXPECT_EQ(ResourceMgr::LoadText("late.txt"), std::nullopt);
    Start({{"late.ab", {{"late.txt", "here"}}}});

    EXPECT_TRUE(ResourceMgr::Exists("late.txt"));
    EXPECT_EQ(ResourceMgr::LoadText("late.txt"), std::nullopt);
}

TEST_F(Resources, AnImageShowsThePictureOfATextureOrTemplateAndIgnoresOtherAssets) {
    ResourceMgr::LoadTexture("Assets/Dot.png");
    const std::pair<const char*, bool> cases[] = {{"Assets/Dot.png", true},
                                                  {"Assets/Badge.prefab", true},
                                                  {"Assets/Box.prefab", false},
                                                  {"Assets/No.png", false}};
    for (const auto& [path, hasPicture] : cases) {
        const auto image = SceneObject::Create("Icon")->AddComponent<Image>();
        // Starting from the default sprite gives each image a texture, so the width can be
        // compared even when the load changes nothing.
        image->SetSprite(ResourceMgr::DefaultSprite());
        ResourceMgr::LoadImage(image, path, /*asyncMode=*/false);
        EXPECT_EQ(image->GetSprite()->GetTexture()->Width() == 3, hasPicture) << path;
    }
}

TEST_F(Resources, APictureIsATextureAndASprite) {
    // The second round asks for the texture when the sprite has been loaded too, so neither type
    // may displace the other.
    for (int load = 0; load < 2; ++load) {
        EXPECT_EQ(ResourceMgr::LoadTexture("Assets/Dot.png")->Width(), 3);
        EXPECT_EQ(ResourceMgr::LoadSprite("Assets/Dot.png")->Size().x, 3);
    }
}

TEST_F(Resources, AnImageThatIsDestroyedDuringItsLoadIsLogged) {
    const auto image = SceneObject::Create("Icon")->AddComponent<Image>();
    ResourceMgr::LoadImage(image, "Assets/Dot.png", /*asyncMode=*/true);
    // The image disappears between request and answer, so the load must notice that its target is
    // gone instead of using it.
    DestroyNow(image);

    EXPECT_TRUE(RunUntil([&] { return log.Contains("Null target image. when LoadAsset Assets/Dot.png"); }));
}

TEST_F(Resources, SlowLoadsLogAWarningOnlyIfEnabled) {
    // Moves the clock by a quarter of a second while the load is pending, which makes it last at
    // least 250 ms. The extra frame at the end lets the answer be delivered. A failed ASSERT_TRUE
    // leaves only this lambda, not the test.
    const auto loadSlowly = [&] {
        ResourceMgr::LoadGameObjectAsync("Assets/Box.prefab", {});
        clock.Advance(0.25);
        const auto entry = Assets::LoadAsset("Assets/Box.prefab");
        ASSERT_TRUE(RunUntil([&] { return entry->isDone(); }));
        RunFrame();
    };
    loadSlowly();
    EXPECT_THAT(log.Texts(LogLevel::Warning), IsEmpty());

    // The limit is in milliseconds, so 250 exceeds it. The pattern "2.." accepts 200 to 299 and
    // leaves room for the frames that pass while waiting.
    ResourceMgr::WARNING_LOAD_USE_TIME = 100;
    loadSlowly();
    EXPECT_THAT(log.Texts(LogLevel::Warning),
                ElementsAre(testing::MatchesRegex("Load Use Time 2.. -> Assets/Box.prefab")));
}

TEST_F(Resources, LoadsDuringAReleaseOfUnusedAssetsWaitForIt) {
    const TaskHandle release = Scheduler::Start(Assets::UnloadUnusedAssets());
    // While one release is running, a second one ends at once instead of working alongside it.
    EXPECT_TRUE(Scheduler::Start(Assets::UnloadUnusedAssets())->IsDone());

    const auto entry = Assets::LoadAsset("Assets/Box.prefab");
    // The asynchronous load has not opened its bundle yet, whereas the immediate load of a text
    // below succeeds during the release.
    EXPECT_FALSE(Content::Exists("Assets/Box.prefab"));
    EXPECT_EQ(ResourceMgr::LoadText("Assets/Rows.tsv"), "id\n1");
    ASSERT_TRUE(RunUntil([&] { return entry->isDone() && release->IsDone(); }));
    EXPECT_TRUE(entry->asset);
}

TEST_F(Resources, AReleaseWhoseTaskWasStoppedDoesNotPreventTheNext) {
    Task dropped = Assets::UnloadUnusedAssets();
    // After this step the task waits for an operation. That operation is finished by hand and the
    // task is never stepped again, as if it had been stopped halfway.
    ASSERT_TRUE(dropped.Step());
    dropped.CurrentWait().operation->Finish();

    // A release that found another one running would end at once; true shows that this one has
    // work to wait for.
    EXPECT_TRUE(Assets::UnloadUnusedAssets().Step());
}

TEST_F(Resources, DelayedReleasesCountDownAndMayGoBelowZero) {
    AB::Asset entry;
    entry.Load();
    // Half a frame and one and a half frames are chosen so that each Update below carries out one
    // release. The single reference from Load thus goes from 1 to 0 and then to -1, which is
    // logged.
    entry.DelayUnload(0.5f * kFrameSeconds);
    entry.DelayUnload(1.5f * kFrameSeconds);
    RunFrames(2);

    entry.Update();
    EXPECT_EQ(entry.references, 0);
    entry.Update();
    EXPECT_EQ(entry.references, -1);
    EXPECT_THAT(log.Errors(), ElementsAre("refCount < 0"));
}

TEST_F(Resources, ACacheHoldsOneMoreThanItsCapacityAndReturnsTheLastLivingObject) {
    const std::string path = "Assets/Box.prefab";
    Qelt::ResourceCache cache(2);
    std::vector<Ref<SceneObject>> boxes;
    for (int count = 0; count < 4; ++count) boxes.push_back(cache.Load<SceneObject>(path));
    // With a capacity of 2 the cache accepts three objects and refuses the fourth with an error.
    for (int index = 0; index < 4; ++index) EXPECT_EQ(cache.Unload(path, boxes[index]), index < 3);
    EXPECT_THAT(log.Errors(), ElementsAre("object pool is full with key:" + path));
    EXPECT_EQ(boxes[0]->Parent()->Name(), "ResourceCache");
    // Destroys the object that was returned last. The next load must skip it and hand out
    // boxes[1], again not before a later frame.
    DestroyNow(boxes[2]);

    Ref<SceneObject> handedOut;
    cache.LoadAsync<SceneObject>(path, [&](Ref<SceneObject> box) { handedOut = box; });
    EXPECT_FALSE(handedOut);
    RunFrames(2);
    EXPECT_EQ(handedOut, boxes[1]);

    cache.Clear();
    RunFrame();
    // Clear destroys what the cache still holds, which is boxes[0]. The refused boxes[3] never
    // belonged to it and survives.
    EXPECT_FALSE(boxes[0]);
    EXPECT_TRUE(boxes[3]);
}

class ShippedSprites : public EngineTest {
protected:
    // Uses the real bundles because these tests need pictures that are packed into an atlas.
    ShippedSprites() { LoadShippedBundles(); }
};

TEST_F(ShippedSprites, PicturesOfAnAtlasShareItsTextureHoweverTheyAreLoaded) {
    const auto late = ResourceMgr::LoadResource<Sprite>("Assets/UI/Kit/gold.png");
    // The second image sits on an inactive child, yet its texture must be listed as well, hence
    // two equal entries below.
    const auto hook = Build(R"({"components": {"HookSpriteTextures": {}, "Image": {"sprite": "Assets/UI/Kit/gold.png"}},
        "children": [{"active": false, "components": {"Image": {"sprite": "Assets/UI/Kit/gems.png"}}}]})")
                          ->GetComponent<AB::HookSpriteTextures>();
    const auto direct = ResourceMgr::LoadSprite("assets/ui/kit/GOLD.png");

    ASSERT_TRUE(late->GetTexture());
    EXPECT_EQ(direct->Name(), "gold");
    // Equal coordinates show that both ways of loading lead to the same part of the shared
    // texture.
    EXPECT_EQ(direct->Uv(), late->Uv());
    EXPECT_THAT(hook->textures, ElementsAre(direct->GetTexture(), direct->GetTexture()));
    EXPECT_THAT(log.Errors(), IsEmpty());
}

TEST_F(ShippedSprites, UnknownPathsAreLoggedAndReturnADefault) {
    // An unknown sprite still yields a usable object with the white texture, while an unknown
    // atlas yields an empty reference and adds two errors.
    EXPECT_EQ(ResourceMgr::LoadSprite("Assets/No.png")->GetTexture(), Texture::White());
    EXPECT_FALSE(SpriteAtlas::Require("Unknown", "Assets/Unknown.spriteatlas"));

    EXPECT_THAT(log.Errors(),
                ElementsAre("bundleName is Null Assets/No.png", "LoadResources: Empty path, T is SpriteAtlas",
                            "RequestAtlas: Fail to load atlas = Unknown, atlasPath = "));
}

}  // namespace
