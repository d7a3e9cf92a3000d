/*
 * Writes a small set of valid tables and one prefab to a temporary folder, runs the table and
 * language checks on it, and compares the reported lines. Each case copies the valid files and
 * spoils one of them, by appending a line, by replacing a part, or by exchanging the whole text.
 * ProblemsOf turns these texts into files and gathers the problems of both checks in one list, so
 * a case with ElementsAre also proves that the two do not report the same mistake twice.
 */
#include <gmock/gmock.h>

#include "base/Strings.h"
#include "foundation/config/CTypeName.h"
#include "packer/checks/Languages.h"
#include "packer/checks/Tables.h"
#include "tests/support/TemporaryFolder.h"

namespace {

using Files = std::map<std::string, std::string>;
using testing::ElementsAre;
using testing::EndsWith;

/// Valid files by table name or path. A bar stands for a tab.
const Files kValidContent = {
    {"EnCfg", "Key|Value\nLC_hi|Hi {0}"},
    {"ChCfg", "Key|Value\nLC_hi|{0,2}好"},
    {"AudioCfg", "Id|AudioPath|Type|IsLoop|Volume|Time\n1|Assets/Click.ogg||0|0.5|0"},
    {"BulletCfg", "id|Position|Style|Parma1|Parma2|BulletEffect|BulletSound\n1|[]|1|1|1||1"},
    {"DifficultyCfg", "Id|Stage|DifficultyKey\n1|500|1"},
    {"GoldCardCfg", "id|Cost|Card1|Weights1\n1|5|[0]|[\"2\"]"},
    {"ShopCfg", "id|ShopType|Name|img|amount|price\n1|||coin|1|1\n2|||coin|1|1\n3|||coin|1|1"},
    {"ActvcSpecialCfg", "id|type|reward|expr|arg1\n1|{}|[{}]||0"},
    {"Assets/Click.ogg", ""},
    {"Assets/Label.prefab", R"({"m_Key": "LC_hi"})"},
};

std::vector<std::string> ProblemsOf(const Files& files) {
    const TemporaryFolder content;
    for (const auto& [name, text] : files) {
        // A name that CTypeName knows becomes the path of that table, and other names are used as
        // paths. Bars turn into tabs in every file, so no text here can contain a real bar.
        const auto* table = Cfg::H::CTypeName::Find(name);
        content.Write(table ? table->Path() + ".txt" : name, Strings::ReplaceAll(text, "|", "\t"));
    }
    Packer::PackJob job(content / ".cache");
    job.assets.AddFolder(content.Path());
    // The shop rows name the sprite "coin". It is registered directly as a part of ShopAtlas,
    // without a picture file, so that the img cells resolve.
    Packer::PackedAsset coin;
    coin.path = "Assets/Shop/coin.png";
    coin.atlasPath = "Assets/Shop/ShopAtlas.spriteatlas";
    job.assets.Add(coin);
    Packer::CheckTables(job);
    Packer::CheckLanguages(job);
    return job.problems.Lines();
}

TEST(TableChecks, ReportsTheFileAndLineOfABadRow) {
    const std::array<const char*, 3> cases[] = {
        {"AudioCfg", "\n", "the line is blank"},
        {"AudioCfg", "2||0", "the line needs 6 cells and has 3"},
        {"AudioCfg", "x||0|0|1|0", R"(the id "x" is not a whole number)"},
        {"AudioCfg", "0||0|0|1|0", "the game uses no id below 1"},
        {"AudioCfg", "01||0|0|1|0", R"("01" is already in line 2)"},
        {"AudioCfg", "2||0|1.5|1|0", R"(IsLoop: "1.5" is not a whole number)"},
        {"AudioCfg", "2||0|0|1,5|0", R"(Volume: "1,5" is not a number)"},
        {"AudioCfg", "2|Assets/Gone.ogg|0|0|1|0", "AudioPath: there is no asset Assets/Gone.ogg"},
        {"BulletCfg", "2|[]|1|1|1||9", "BulletSound: AudioCfg has no row 9"},
        {"BulletCfg", "2||1|1|1||0", "Position: this is not a JSON array"},
        {"DifficultyCfg", "2|500|2", "Stage: this must be greater than in the previous line"},
        {"GoldCardCfg", "2|5|[101001]|[1]", "Card1: ArmyCfg has no row 101001"},
        {"GoldCardCfg", "2|5|[0]|[1,2]", "Weights1: there are 2 weights for 1 entries"},
        {"GoldCardCfg", "2|5|[0]|[0]", "Weights1: all weights are 0"},
        {"ActvcSpecialCfg", "2|{}|[]|[]|0", "expr: this is not a JSON object"},
        {"EnCfg", "no tab", "the line needs 2 cells and has 1"},
        {"EnCfg", "LC_hi|Hello {0}", R"("LC_hi" is already in line 2)"},
        {"EnCfg", "bye|Bye", R"("bye" is missing in ChCfg)"},
        {"ChCfg", "bye|再见", R"("bye" is missing in EnCfg)"},
    };
    for (const auto& [table, line, problem] : cases) {
        Files files = kValidContent;
        files.at(table) += std::string("\n") + line;
        // The reported line begins with the path of the file, which depends on the temporary
        // folder, so only its end is compared.
        EXPECT_THAT(ProblemsOf(files), ElementsAre(EndsWith(table + std::string(".tsv.txt:3: ") + problem)));
    }
}

TEST(TableChecks, ReportsMissingAndWrongShopOffers) {
    const std::array<const char*, 3> cases[] = {
        {"\n2|||coin|1|1", "", "1: the game needs a row with the id 2"},
        {"\n3|||coin|1|1", "", "1: the game needs a row with the id 3"},
        {"\n3|||coin|1|1", "\n3|||coin|1|1\n4|||coin|1|1", "5: the game uses no id above 3"},
        {"\n3|||coin|1|1", "\n3|||gem|1|1", R"(4: img: ShopAtlas has no sprite "gem")"},
    };
    for (const auto& [from, to, problem] : cases) {
        Files files = kValidContent;
        files.at("ShopCfg") = Strings::ReplaceAll(files.at("ShopCfg"), from, to);
        EXPECT_THAT(ProblemsOf(files), ElementsAre(EndsWith(std::string("ShopCfg.tsv.txt:") + problem)));
    }
}

TEST(TableChecks, ReportsBadHeadersTextsAndTemplateKeys) {
    const std::array<const char*, 3> cases[] = {
        {"DifficultyCfg", "1|500|1", "DifficultyCfg.tsv.txt:1: the header must be: Id, Stage, DifficultyKey"},
        {"ChCfg", "Key|Value\nLC_hi|好{1}", R"(ChCfg.tsv.txt:2: "LC_hi" has other placeholders in EnCfg)"},
        {"ChCfg", "Key|Value\nLC_hi|好{0", "ChCfg.tsv.txt:2: the text has a broken placeholder"},
        {"ChCfg", "Key|Value\nLC_hi|", "ChCfg.tsv.txt:2: the text is empty"},
        {"ChCfg", "Key|Value\nLC_hi|\xBA\xC3{0}", "ChCfg.tsv.txt:2: the line is not in UTF-8"},
        {"ConfigCfg", "Id|K1|K2|K3|K4|K5|K6|K7\n2|109004||||||", "ConfigCfg.tsv.txt:2: K1: ArmyCfg has no row 109004"},
        {"Assets/Label.prefab", "{\"a\":\n[\"LC_ho\"]}", R"(Label.prefab:2: there is no text "LC_ho")"},
    };
    for (const auto& [name, text, problem] : cases) {
        Files files = kValidContent;
        // Assignment also adds files that the valid content lacks, such as ConfigCfg.
        files[name] = text;
        // A replaced file may cause more than one problem, for instance when a header is gone, so
        // the expected one only has to be among them.
        EXPECT_THAT(ProblemsOf(files), testing::Contains(testing::HasSubstr(problem)));
    }
}

}  // namespace
