/*
 * Runs the whole packer on a small content folder and checks the loaded assets, the files written
 * or the problems reported. The fixture writes content that packs without problems, and the tests
 * add to it or change it. Cache and data stay in one output folder during a test, so a later run
 * meets the results of an earlier one. Assets are loaded only after a run without problems, once
 * the data folder points to the new output.
 */
#include "packer/Packer.h"

#include "base/Format.h"
#include "core/resources/ResourceMgr.h"
#include "core/resources/bundles/Bundles.h"
#include "engine/graphics/SpriteRenderer.h"
#include "engine/graphics/assets/SpriteAtlas.h"
#include "engine/storage/Folders.h"
#include "packer/checks/TableFile.h"
#include "tests/support/EngineTest.h"
#include "tests/support/ShippedBundles.h"
#include "tests/support/TemporaryFolder.h"

namespace {

using Qelt::ResourceMgr;
using testing::ElementsAre;
using testing::IsEmpty;

std::string Drawing(std::string_view color, std::string_view attributes = "") {
    return Format(R"(<svg xmlns="http://www.w3.org/2000/svg" width="10" height="6" {0}>
                     <rect width="10" height="6" fill="{1}"/></svg>)",
                  attributes, color);
}

std::string Frames(std::string_view frames) {
    return Format(R"(<svg xmlns="http://www.w3.org/2000/svg" width="40" height="40" data-pivot="0.5 0.25"
                     data-pixels-per-unit="1">{0}</svg>)",
                  frames);
}

class Packing : public EngineTest {
protected:
    // Assets/Kit lies inside Assets but gets a bundle of its own, so the flag in one bundle needs
    // a sprite from the other. Drawings are stored as .svg, but content refers to them as .png.
    Packing() {
        content.Write("bundles.json", R"({"builtIn": ["Scenes/Boot.scene"], "folders": ["Assets", "Assets/Kit"]})");
        content.Write("Assets/Kit/Parts.spriteatlas", "{}");
        content.Write("Assets/Kit/red.svg", Drawing("red", R"(data-border="1 2 3 0" data-pivot="0 1")"));
        content.Write("Assets/Kit/blue.svg", Drawing("blue", R"(data-scale="3")"));
        content.Write("Assets/Flag.prefab", R"({"components": {"SpriteRenderer": {"sprite": "Assets/Kit/red.png"}}})");
        content.Write("Assets/Rows.tsv", "id");
    }

    std::vector<std::string> Pack() { return Packer::Pack({{content.Path()}, output / "cache", output / "data"}); }

    void PackAndLoad() {
        ASSERT_THAT(Pack(), IsEmpty());
        Folders::SetData(output / "data");
        LoadShippedBundles();
    }

    // Equal times before and after a run show that it left the bundles alone.
    std::map<std::string, std::filesystem::file_time_type> WriteTimes() const {
        std::map<std::string, std::filesystem::file_time_type> times;
        for (const auto& file : std::filesystem::directory_iterator(output / "data/AssetBundles")) {
            times[file.path().filename()] = file.last_write_time();
        }
        return times;
    }

    static Color32 MiddleOf(Ref<Sprite> sprite) {
        const Picture& pixels = sprite->GetTexture()->Pixels();
        const Vector2 middle = sprite->Uv().Center();
        // Texture coordinates count upwards from the bottom and pixel rows downwards from the top.
        // On a page 100 pixels high, a middle at 0.25 is row 75.
        return pixels.At(middle.x * pixels.Width(), (1 - middle.y) * pixels.Height());
    }

    TemporaryFolder content;
    TemporaryFolder output;
};

TEST_F(Packing, AssetsLoadByPathWithTheirDependencies) {
    PackAndLoad();

    const Ref<Sprite> red = ResourceMgr::LoadGameObject("Assets/Flag.prefab")->GetComponent<SpriteRenderer>()->sprite;
    const Ref<Sprite> blue = ResourceMgr::LoadSprite("Assets/Kit/blue.png");

    EXPECT_THAT(*AB::Bundles::GetBundleDependencies("assets.ab"), ElementsAre("assets.kit.ab"));
    // The four numbers of data-border are left, right, top and bottom, so '1 2 3 0' gives a top of
    // 3 and a bottom of 0.
    EXPECT_EQ(red->Border(), (SpriteBorder{.left = 1, .bottom = 0, .right = 2, .top = 3}));
    EXPECT_EQ(red->Pivot(), Vector2(0, 1));
    // data-scale="3" must not change the size of the sprite, which stays that of the drawing.
    EXPECT_EQ(blue->Size(), Vector2(10, 6));
    // Both sprites belong to the atlas of their folder and therefore share a texture.
    EXPECT_EQ(red->GetTexture(), blue->GetTexture());
    EXPECT_EQ(MiddleOf(red), (Color32{255, 0, 0, 255}));
    EXPECT_EQ(MiddleOf(blue), (Color32{0, 0, 255, 255}));
    EXPECT_EQ(ResourceMgr::LoadText("Assets/Rows.tsv"), "id");
    EXPECT_THAT(log.Errors(), IsEmpty());
}

TEST_F(Packing, FramesAreCroppedAndKeepTheirPosition) {
    content.Write("Assets/Walk.frames.svg", Frames(R"(
        <g id="left"><rect x="4" y="10" width="10" height="20" fill="red"/></g>
        <g id="right"><rect x="8" y="22" width="28" height="14" fill="blue"/></g>
        <use id="again" href="#left"/>)"));
    PackAndLoad();

    const Ref<SpriteAtlas> frames = ResourceMgr::LoadResource<SpriteAtlas>("Assets/Walk.spriteatlas");

    // The pivot '0.5 0.25' of a 40 by 40 drawing is at x = 20 and, counted from the top, y = 30.
    // The left frame covers x 4 to 14 and y 10 to 30, which is -16 to -6 and 0 to 20 from the
    // pivot. Half a pixel more on each side gives the bounds below.
    const std::tuple<const char*, Rect, Color32> expected[] = {
        {"left", Rect::FromMinMax({-16.5f, -0.5f}, {-5.5f, 20.5f}), {255, 0, 0, 255}},
        {"again", Rect::FromMinMax({-16.5f, -0.5f}, {-5.5f, 20.5f}), {255, 0, 0, 255}},
        {"right", Rect::FromMinMax({-12.5f, -6.5f}, {16.5f, 8.5f}), {0, 0, 255, 255}}};
    for (const auto& [name, bounds, color] : expected) {
        const Ref<Sprite> frame = frames->GetSprite(name);
        EXPECT_LT((frame->Bounds().Center() - bounds.Center()).Length(), 0.001f) << name;
        EXPECT_EQ(frame->Size(), bounds.Size()) << name;
        EXPECT_EQ(MiddleOf(frame), color) << name;
    }
}

TEST_F(Packing, AChangeRewritesOnlyItsBundleAndKeepsOneVersion) {
    ASSERT_THAT(Pack(), IsEmpty());
    const auto before = WriteTimes();
    const std::string oldVersion = output.Read("data/dlc/android/version.txt");
    // A run without changes must not rewrite a bundle.
    ASSERT_THAT(Pack(), IsEmpty());
    EXPECT_EQ(WriteTimes(), before);

    content.Write("Assets/Kit/blue.svg", Drawing("lime"));
    PackAndLoad();

    const std::string version = output.Read("data/dlc/android/version.txt");
    // The flag's bundle depends on the changed one but is not written again.
    EXPECT_EQ(WriteTimes().at("assets.ab"), before.at("assets.ab"));
    EXPECT_EQ(MiddleOf(ResourceMgr::LoadSprite("Assets/Kit/blue.png")), (Color32{0, 255, 0, 255}));
    EXPECT_FALSE(std::filesystem::exists(output / "data/dlc/android" / oldVersion));
    // The downloadable copy must have the hash that the loaded bundle list states, or the two
    // would not match.
    EXPECT_EQ(Hash128::Of(AsBytes(output.Read("data/dlc/android/" + version + "/AssetBundles/assets.kit.ab"))),
              AB::Bundles::GetHash128("assets.kit.ab"));
}

TEST_F(Packing, ReplacesFilesThatAPowerCutHasEmptied) {
    for (const char* folder : {"cache", "data"}) {
        ASSERT_THAT(Pack(), IsEmpty());
        for (const auto& file : std::filesystem::recursive_directory_iterator(output / folder)) {
            if (!file.is_regular_file()) continue;
            const auto time = file.last_write_time();
            std::filesystem::resize_file(file, 0);
            // With the old time restored, the time of a file doesn't reveal that it is now empty.
            // The second round packs with an emptied cache, and the run after the loop meets
            // emptied data.
            std::filesystem::last_write_time(file, time);
        }
    }

    PackAndLoad();

    EXPECT_EQ(MiddleOf(ResourceMgr::LoadSprite("Assets/Kit/red.png")), (Color32{255, 0, 0, 255}));
    EXPECT_THAT(log.Errors(), IsEmpty());
}

TEST_F(Packing, OneConfigTableRequiresAllOthers) {
    content.Write("Assets/Vt6/Vt6Demo/ResourceRoot/Config/DifficultyCfg.tsv", "Id\tStage\tDifficultyKey");

    const std::vector<std::string> problems = Pack();

    // Content without any table packs without problems, as the other tests show. A single table
    // makes each of the others required.
    EXPECT_EQ(problems.size(), Packer::TableFile::Needed().size() - 1);
    EXPECT_THAT(problems, testing::Contains(testing::EndsWith("/fightcardCfg.tsv:1: the table is missing")));
}

TEST_F(Packing, ReportsFileAndLineOfAMistakeAtEachRunAndWritesNoData) {
    struct Mistake {
        std::string file;
        std::string text;
        int line;
        std::string words;
    };
    // The line is where the mistake stands in the text, counted from 1. Empty words accept any
    // message, so those rows check only the file and line.
    const Mistake mistakes[] = {
        {"Assets/A.prefab", "{\n\"components\": {\"Nonsense\": {}}}", 2, "Nonsense"},
        {"Assets/A.prefab", "{\"components\": {\"SpriteRenderer\": {\n\n\"colour\": 1}}}", 3, "colour"},
        {"Assets/A.prefab", "{\"components\":\n{\"SpriteRenderer\": {\"sprite\": \"Assets/no.png\"}}}", 2, "no.png"},
        {"Scenes/A.scene", "{\"children\": [\n{\"include\": \"Assets/No.prefab\"}]}", 2, "No.prefab"},
        {"Assets/A.prefab", "{\n\"include\": \"Assets/A.prefab\"}", 2, "nested"},
        {"Assets/A.prefab", "{\n\n,}", 3, ""},
        {"Assets/A.asset", "{\n\"type\": \"Nonsense\"}", 2, "Nonsense"},
        {"Assets/A.asset", "\n{\"type\": \"TrackInfo\"}", 2, "\"fields\""},
        {"Assets/A.asset", "\n{\"fields\": {}}", 2, "\"type\""},
        {"Scenes/Boot.scene", "{\n\"include\": \"Assets/Flag.prefab\"}", 2, "built-in"},
        {"Assets/Kit/a.svg", "<svg>\n<g>\n</svg>", 3, ""},
        {"Assets/a.svg", "\n" + Drawing("red", "data-border=\"1 2\""), 2, "data-border"},
        {"Assets/a.svg", Drawing("red", "data-scale=\"1e6\""), 1, "pixels"},
        {"Assets/a.frames.svg", Frames(R"(<g id="cut"><rect width="9" height="9"/></g>)"), 2, "edge"},
        {"Assets/a.frames.svg", Frames(R"(<use id="b" href="#a"/>)"), 2, "no frame"},
        {"Assets/a.frames.svg", Frames("<g id=\"a\"/>\n<g id=\"a\"/>"), 3, "second frame"},
        {"Assets/a.png", "no picture", 1, ""},
        {"Assets/Other/parts.spriteatlas", "{}", 1, "another atlas"},
        {"Elsewhere/a.txt", "", 1, "no folder"},
    };
    for (const auto& [file, text, line, words] : mistakes) {
        const std::filesystem::path written = content.Write(file, text);
        const auto isReported =
            testing::AllOf(testing::StartsWith(Format("{0}:{1}: ", written.string(), line)), testing::HasSubstr(words));
        EXPECT_THAT(Pack(), ElementsAre(isReported)) << text;
        // The second run finds the cache of the first and must still report the mistake.
        EXPECT_THAT(Pack(), ElementsAre(isReported)) << text;
        // Without this, the next row would report the old mistake as well as its own.
        std::filesystem::remove(written);
    }
    EXPECT_FALSE(std::filesystem::exists(output / "data"));
}

TEST_F(Packing, AMistakeInATemplateIsNotReportedForTheTemplatesThatIncludeIt) {
    content.Write("Assets/Kit/Button.prefab", "{\n\"components\": {\"Nonsense\": {}}}");
    content.Write("Assets/Kit/Switch.prefab", R"({"include": "Assets/Kit/Button.prefab"})");
    // The broken button is reached directly, through the switch and through the panel, but is
    // reported once, in its own file.
    content.Write("Assets/APanel.prefab", R"({"children": [{"include": "Assets/Kit/Switch.prefab"}]})");
    EXPECT_THAT(Pack(), ElementsAre(testing::HasSubstr("Button.prefab:2: ")));
}

TEST_F(Packing, ReportsABundleFolderWithoutAssets) {
    for (const char* folder : {"Assets/Kitt", "Assets/Kit/"}) {
        // This replaces the fixture's rules. 'Assets/Kitt' doesn't exist, and the slash at the end
        // keeps 'Assets/Kit/' from matching the existing folder.
        const auto rules = content.Write("bundles.json", Format("{{\"folders\": [\"Assets\",\n\"{0}\"]}}", folder));
        EXPECT_THAT(Pack(), ElementsAre(Format("{0}:2: there is no asset in \"{1}\"", rules.string(), folder)));
    }
}

}  // namespace
