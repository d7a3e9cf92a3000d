/*
 * Gives small made-up content folders to the check of acts and compares the problems it reports.
 * Each file is written to a temporary folder, which the pack job scans, and is also handed to the
 * engine fixture. One test varies a single act, the other combines sets, filters, timelines and
 * stages that refer to one another.
 */
#include "base/Strings.h"
#include "packer/checks/Acts.h"
#include "tests/support/EngineTest.h"

namespace {

using testing::ElementsAre;
using testing::HasSubstr;

class ActChecks : public EngineTest {
protected:
    using Files = std::map<std::string, std::string>;

    // Adds no line break, so the line in a problem depends only on the breaks inside the fields.
    static std::string Settings(const std::string& type, const std::string& fields) {
        return R"({"type": ")" + type + R"(", "fields": {)" + fields + "}}";
    }

    // Adds the files that acts may refer to: a template without components, one with only a
    // Ribbon, and the track Arc together with the list that makes it known. A path that the caller
    // already uses keeps the caller's text, because insert doesn't overwrite.
    static std::vector<std::string> ProblemsOf(Files files) {
        files.insert(
            {{"Assets/Spark.prefab", "{}"},
             {"Assets/Ray.prefab", R"({"components": {"Ribbon": {}}})"},
             {"Assets/Arc.asset", Settings("TrackInfo", "")},
             {"Assets/Res/Track/track_assets.asset", Settings("TrackAssetList", R"("assets": ["Assets/Arc.asset"])")}});
        const TemporaryFolder content;
        for (const auto& [path, text] : files) {
            content.Write(path, text);
            AddContent(path, text);
        }
        Packer::PackJob job(content / ".cache");
        job.assets.AddFolder(content.Path());
        Packer::CheckActs(job);
        return job.problems.Lines();
    }

    /// The act is on line 2 and its properties on line 3. Single quotes are replaced by double quotes.
    static std::vector<std::string> ProblemsOfAct(const std::string& kind, const std::string& trigger,
                                                  const std::string& properties) {
        // Each apostrophe becomes a double quote, so a kind, trigger or property can't contain one
        // of its own.
        const std::string fields = "'Name': 'Skill', 'AllActData': [\n{'type': '" + kind + "', 'RawStartTime': '" +
                                   trigger + "', 'RawProperties': [\n" + properties + "]}]";
        return ProblemsOf({{"Assets/Skill.asset", Settings("ActSetData", Strings::ReplaceAll(fields, "'", "\""))}});
    }
};

TEST_F(ActChecks, ReportsTheLineOfAnInvalidAct) {
    const std::string spark = "['prefab', 'string', 'Assets/Spark.prefab']";
    // An act without mistakes gives no problem. A name with '#' is accepted as a start time, also
    // with an offset after the comma, and in place of a float.
    EXPECT_THAT(ProblemsOfAct("ActTrackEffect", "#Hit,0.5",
                              spark + ", ['track_id', 'string', 'Arc'], ['time', 'float', '#Hit']"),
                testing::IsEmpty());
    const std::tuple<const char*, const char*, std::string, const char*> cases[] = {
        {"ActNoise", "0", "", "Skill.asset:2: Invalid act in 'Skill', unkown act type: ActNoise."},
        {"ActSound", "", "", ":2: Invalid act in 'Skill', empty start time."},
        {"ActSound", "#Hit,soon", "", "illegal act trigger time"},
        {"ActSound", "0,5", "", ":2: '0,5' is not a time"},
        {"ActSound", "0", "['volum', 'float', '1']", ":3: ActSound has no property 'volum'"},
        {"ActSound", "0", "['volume', 'int', '#Loud']", ":3: the type of 'volume' is float, not int"},
        {"ActSound", "0", "['volume', 'float', 'O.5']", ":3: 'O.5' is not a valid float"},
        {"ActSound", "0", "['time', 'float', '1'], ['time', 'float', '2']", "Duplication act property"},
        {"ActSound", "0", "['name', 'string', 'Assets/bang.ogg']", "there is no asset 'Assets/bang.ogg'"},
        {"ActEffect", "0", spark + ", ['scale', 'vector3', '1, 1']", "'1, 1' is not a valid vector3"},
        {"ActEffect", "0", spark + ", ['is_attach', 'bool', '1']", "'1' is not a valid bool"},
        {"ActEffect", "0", "['prefab', 'string', 'Assets/Arc.asset']", "there is no template 'Assets/Arc.asset'"},
        {"ActAreaEffect", "0", spark + ", ['actor', 'actor', '#Actor']", ":2: ActAreaEffect needs 'end_effect'"},
        {"ActAreaEffect", "0", "['actor', 'actor', 'Blue']", "'Blue' is not a valid actor"},
        {"ActLinkEffect", "0", spark, "has no Ribbon"},
        {"ActLightningChain", "0", "['asset_path', 'string', 'Assets/Ray.prefab']", "has no LightningChain"},
        {"ActTrackEffect", "0", spark + ", ['track_ids', 'string_array', 'Arc;Loop']", "lists no track 'Loop'"},
        {"ActTrackEffect", "0", "['ref_prefab', 'string', '']", "ActTrackEffect needs 'prefab'"},
        {"ActActSetTimeline", "0", "['asset_name', 'string', 'Duel']", "there is no timeline 'Duel'"},
    };
    // ElementsAre with one matcher demands exactly one problem, so a new row must not contain a
    // second mistake that is reported too.
    for (const auto& [kind, trigger, properties, problem] : cases)
        EXPECT_THAT(ProblemsOfAct(kind, trigger, properties), ElementsAre(HasSubstr(problem)));
}

TEST_F(ActChecks, ReportsFiltersTimelinesAndButtonsWithoutAPlayableSet) {
    // Only the set 'A' can be played. Twin repeats its name, Arc is a track and not an act set,
    // and Draft is a valid set that no filter lists. The cue with only a cookie and the disabled
    // timeline item refer to no set and are accepted.
    const Files files = {
        {"Assets/A.asset", Settings("ActSetData", R"("Name": "A")")},
        {"Assets/Twin.asset", Settings("ActSetData", R"("Name": "A")")},
        {"Assets/Draft.asset", Settings("ActSetData", R"("Name": "Draft")")},
        {"Assets/Filter.asset", Settings("ActAssetFilter", R"("assets": [{"path": "Assets/A.asset"},
            {"path": "Assets/Twin.asset"},
            {"path": "Assets/Arc.asset"}])")},
        {"Assets/Timeline.asset",
         Settings("SkillTimeline", R"("actSets": [{"actSetData": "Assets/A.asset"}, {"enable": false},
            {"actSetData": "Assets/Draft.asset"},
            {"time": 1}])")},
        {"Assets/Stage.prefab", R"({"components": {"ActStage": {"tapSet": "A"}}, "children": [
            {"components": {"StageCue": {"cookie": "spell"}}},
            {"components": {"StageCue": {"set": "Draft"}}},
            {"components": {"StageCue": {"timeline": "Duel"}}}]})"},
        {"Assets/Stage.scene", R"({"components": {"ActStage": {"tapSet": "B"}}})"},
    };
    // The order is part of the expectation: by path, then by line within a file.
    EXPECT_THAT(ProblemsOf(files), ElementsAre(HasSubstr("Filter.asset:2: a second set is named 'A'"),
                                               HasSubstr("Filter.asset:3: there is no act set"),
                                               HasSubstr("Stage.prefab:3: no filter lists an act set 'Draft'"),
                                               HasSubstr("Stage.prefab:4: there is no timeline 'Duel'"),
                                               HasSubstr("Stage.scene:1: no filter lists an act set 'B'"),
                                               HasSubstr("Timeline.asset:2: an item needs"),
                                               HasSubstr("Timeline.asset:3: an item needs")));
}

}  // namespace
