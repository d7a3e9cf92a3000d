/*
 * Builds the prefab, the frames and the table row of one melee soldier, packs the pictures, and
 * compares what CheckSoldiers reports. ProblemsWith can spoil the soldier in two ways: through
 * cells of the row, or through a text replacement in the prefab and the frames. Packing has to
 * come before the check, because the prefab refers to a sprite atlas that is not among the written
 * files.
 */
#include "base/Format.h"
#include "base/Strings.h"
#include "packer/checks/Soldiers.h"
#include "packer/steps/Pictures.h"
#include "tests/support/EngineTest.h"
#include "tests/support/OneRowTables.h"

namespace {

// The test cases search for parts of this text. They rely on "true" occurring once, and on the
// JSON staying valid when the agent, the effect or the frames entry is cut out.
constexpr char kValidSoldier[] = R"({"name": "tin", "components": {"NavigationAgent": {}}, "children": [
    {"name": "Anim", "components": {"SpriteRenderer": {}, "AutoAnimator": {"frames": "Assets/tin.spriteatlas"}}},
    {"name": "shadow", "components": {"SpriteRenderer": {}}},
    {"name": "Die", "components": {"TSEffect1": {"IsAutoDestory": true}}}]})";

/// A melee soldier with one frame for each state and facing.
class SoldierChecks : public EngineTest {
protected:
    /// Replaces `from` by `to` in the template and the frames.
    static std::vector<std::string> ProblemsWith(NamedCells cells, std::string_view from = "?",
                                                 std::string_view to = "") {
        // Four states with five facings give 20 groups, each with the frame number 1, for example
        // tin_idle_up_1. No facing to the right is drawn, and the valid soldier passes without
        // one.
        std::string frames = R"(<svg xmlns="http://www.w3.org/2000/svg" width="9" height="9">)";
        for (const char* state : {"idle", "move", "fight", "cheer"}) {
            for (const char* facing : {"up", "leftup", "left", "leftdown", "down"}) {
                frames += Format(R"(<g id="tin_{0}_{1}_1"><circle cx="4" cy="4" r="2"/></g>)", state, facing);
            }
        }
        // Cells given by the test take precedence, because insertion does not overwrite them.
        cells.insert({{"selfPrefab", "Assets/tin.prefab"},
                      {"ArmyCount", "1"},
                      {"AtkRangeMax", "1"},
                      {"CollisionR", "0.2"},
                      {"ShootSpeed", "300"}});
        const TemporaryFolder content;
        WriteOneRowTable(content, "ArmyCfg", cells);
        // Both files go through the same replacement. The default "?" occurs in neither, so
        // without arguments they are written unchanged.
        content.Write("Assets/tin.frames.svg", Strings::ReplaceAll(frames + "</svg>", from, to));
        content.Write("Assets/tin.prefab", Strings::ReplaceAll(kValidSoldier, from, to));

        Packer::PackJob job(content / ".cache");
        job.assets.AddFolder(content.Path());
        Packer::PackPictures(job);
        // The check gets the packed results through the engine's content, so each asset is made
        // and registered there before CheckSoldiers runs.
        for (const Packer::PackedAsset* asset : job.assets.All()) AddContent(asset->path, AsText(asset->make()));
        Packer::CheckSoldiers(job);
        return job.problems.Lines();
    }

    static auto Only(const char* problem) { return testing::ElementsAre(testing::HasSubstr(problem)); }
};

TEST_F(SoldierChecks, ReportsMissingPartsAndFrames) {
    EXPECT_THAT(ProblemsWith({}), testing::IsEmpty());
    // Without the frames entry all 20 frames are missing, yet a single problem is expected: the
    // first one in the order of states and facings. Likewise, a missing child must not lead to
    // further messages.
    const std::array<const char*, 3> cases[] = {
        {R"("NavigationAgent": {})", "", "tin.prefab:1: a soldier needs an agent"},
        {R"("Anim")", R"("Body")", R"(a child "Anim")"},
        {"shadow", "shade", R"(a child "shadow")"},
        {R"("TSEffect1": {"IsAutoDestory": true})", "", R"(a child "Die" with an effect)"},
        {"true", "false", "needs IsAutoDestory"},
        {"cheer_leftup", "cheer_rightup", "there is no frame tin_cheer_leftup_1"},
        {R"("frames": "Assets/tin.spriteatlas")", "", "there is no frame tin_idle_up_1"},
    };
    for (const auto& [from, to, problem] : cases) EXPECT_THAT(ProblemsWith({}, from, to), Only(problem));
}

TEST_F(SoldierChecks, ReportsRowsWithWhichAFightWouldStall) {
    EXPECT_THAT(ProblemsWith({{"AtkRangeMax", "0.6"}}), Only("ArmyCfg.tsv.txt:2: AtkRangeMax"));
    EXPECT_THAT(ProblemsWith({{"ShootSpeed", "400"}}), Only("ShootSpeed"));
    // AtkRangeMin 0.6 makes the row a ranged soldier, as kind 4 has to be. Without it, the row
    // would be reported for contradicting its kind, as in the next test.
    EXPECT_THAT(ProblemsWith({{"ArmyType", "4"}, {"AtkRangeMin", "0.6"}, {"ShootSpeed", "2000"}}), Only("halt within"));
}

TEST_F(SoldierChecks, ReportsRowsThatContradictTheListOfRangedSoldiers) {
    // The default row has no AtkRangeMin and counts as melee, which contradicts kind 4. In the
    // next line, 0.4 makes kind 1 ranged, which is the opposite contradiction.
    EXPECT_THAT(ProblemsWith({{"ArmyType", "4"}}), Only("makes kind 4 a melee soldier"));
    EXPECT_THAT(ProblemsWith({{"ArmyType", "1"}, {"AtkRangeMin", "0.4"}}), Only("makes kind 1 a ranged soldier"));
}

}  // namespace
