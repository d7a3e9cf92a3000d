/*
 * Checks the values that BakeAnim hands to the renderer below it and the picture that results. The
 * first tests build a small object from JSON and read the overrides of its renderer. The last one
 * draws a shipped prefab and compares sampled pixels. Time since the last noted scene load enters
 * the offset, so the order of NoteSceneLoad, RunSeconds and building matters.
 */
#include "act/models/BakeAnim.h"

#include "base/Format.h"
#include "engine/graphics/Renderer.h"
#include "tests/support/DrawingTest.h"
#include "tests/support/ShippedBundles.h"

namespace {

class BakedAnimation : public DrawingTest {
protected:
    // The clip text is put inside the JSON array, so it may hold several objects separated by
    // commas. Doubled braces become single ones in Format.
    static Ref<Qelt::BakeAnim> Begin(std::string_view clip) {
        return Build(Format(R"({{"components": {{"BakeAnim": {{"speed": 10, "anim": {{"datas": [{0}]}}}}}},
                                "children": [{{"name": "Part", "components": {{"SpriteRenderer": {{}}}}}}]}})",
                            clip))
            ->GetComponent<Qelt::BakeAnim>();
    }

    static float ValueOf(const Qelt::BakeAnim& anim, std::string_view name) {
        return anim.Owner().GetComponentBelow<Renderer>(Among::All)->Overrides().GetFloat(name);
    }
};

TEST_F(BakedAnimation, SetsTheClipAndAnOffsetSinceTheSceneWasLoaded) {
    RunSeconds(1);
    Time::NoteSceneLoad();
    RunSeconds(2);
    const auto anim = Begin(R"({"name": "walk", "length": 4}, {"name": "cast_hit", "index": 4, "length": 8})");
    // Two seconds have passed since the scene load, at speed 10: the offset -20 makes the clip
    // begin at its first frame now. The second before the load does not count.
    EXPECT_NEAR(ValueOf(*anim, "_AnimOff"), -20, 0.01f);

    anim->ChangeSpeed(4.25f);
    // The remainder keeps the sign of the dividend, so this is -3. The new offset is then -3 - 8.5
    // = -11.5.
    EXPECT_EQ(anim->frameOffset, -11 % 8);
    EXPECT_NEAR(ValueOf(*anim, "_AnimOff"), -3 - 2 * 4.25f, 0.01f);
    EXPECT_EQ(ValueOf(*anim, "_Speed"), 4.25f);
    EXPECT_EQ(ValueOf(*anim, "_AnimStart"), 4);
    EXPECT_EQ(ValueOf(*anim, "_AnimEnd"), 12);
}

TEST_F(BakedAnimation, WithoutAValidClipOnlyTheSpeedIsSet) {
    // The first list lacks 'cast_hit'; the second has it without a length. Just the second is
    // logged, which is why one error is expected for both.
    for (const char* clip : {R"({"name": "walk", "length": 4})", R"({"name": "cast_hit", "index": 3})"}) {
        const auto anim = Begin(clip);
        anim->ChangeSpeed(5);
        EXPECT_FALSE(anim->animData);
        EXPECT_EQ(ValueOf(*anim, "_AnimEnd"), 0);
        EXPECT_EQ(ValueOf(*anim, "_Speed"), 5);
    }
    EXPECT_THAT(log.Errors(), testing::ElementsAre("PlayFrame Error: animData.length is 0"));
}

TEST_F(BakedAnimation, TheBannerFollowsTheComponentsTimeAndWrapsInBothDirections) {
    OpenShippedBundles();
    camera->orthographicSize = 0.8f;
    const auto raise = [] {
        return Build(R"({"include": "Assets/Tools/Stage/Banner.prefab", "position": [0.3, 0, 5]})");
    };
    const auto screen = [] {
        std::vector<Color32> pixels;
        // Samples every second pixel in both directions: index 17 is column 1, row 1, and so the
        // pixel (14, 30).
        for (int index = 0; index < 16 * 16; ++index)
            pixels.push_back(PixelAt(12 + index % 16 * 2, 28 + index / 16 * 2));
        return pixels;
    };
    const auto differences = [&](const std::vector<Color32>& before) {
        const std::vector<Color32> now = screen();
        int count = 0;
        for (size_t index = 0; index < now.size(); ++index) count += std::abs(now[index].b - before[index].b) > 12;
        return count;
    };

    const Ref<SceneObject> first = raise();
    const std::vector<Color32> atStart = screen();
    RunSeconds(0.5);
    EXPECT_GT(differences(atStart), 20);
    const std::vector<Color32> aThirdOn = screen();
    // The first banner has to go before the next is raised, or both would be in the picture.
    DestroyNow(first);

    Time::NoteSceneLoad();
    const auto cloth = raise()->GetComponentBelow<Qelt::BakeAnim>(Among::All);
    EXPECT_EQ(differences(atStart), 0);
    // Half a second forward was a third of the loop, so the loop lasts 1.5 seconds. One second
    // backward is two thirds, which wraps to the same picture.
    cloth->ChangeSpeed(-cloth->speed);
    RunSeconds(1);
    EXPECT_EQ(differences(aThirdOn), 0);
}

}  // namespace
