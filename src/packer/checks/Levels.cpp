/*
 * Checks level files in two independent passes. CheckNumbers goes through the level numbers and
 * compares the cells with the army table, while the loop in CheckLevels goes through the assets
 * and runs the battle's parsers on those whose path matches. The first pass can therefore notice
 * an absent file, and the second also runs without an army table.
 */
#include "packer/checks/Levels.h"

#include "base/Format.h"
#include "base/Lines.h"
#include "base/Strings.h"
#include "base/TextDecoding.h"
#include "battle/armies/ArmyFormationUtils.h"
#include "battle/levels/GameLevelUtils.h"
#include "battle/scene/GameConfig.h"
#include "packer/checks/TableFile.h"

namespace Packer {
namespace {

void CheckNumbers(PackJob& job, const TableFile& armies) {
    // Both sets hold views of the table's cells, so `armies` must outlive them. An empty cell or 0
    // passes as a kind, but not as an army level.
    std::set<std::string_view> armyLevels, kinds{"", "0"};
    for (const TableFile::Line& army : armies.Lines()) {
        armyLevels.insert(armies.Cell(army, "Quality"));
        kinds.insert(armies.Cell(army, "ArmyType"));
    }
    for (int level = 1; level <= Game::Config::GameConfig::MAX_LEVEL_CONFIG; ++level) {
        const std::string path = Format("{0}{1}.bytes", GameLevelUtils::kPathStem, level);
        const PackedAsset* file = job.assets.Find(path);
        if (!file) {
            job.problems.Add(path, "the level file is missing");
            continue;
        }
        // Must stay alive during the loop, because `lines` and `number` are views into it.
        const std::string text = DecodeText(file->make());
        const std::vector<std::string_view> lines = SplitLines(text);
        for (int index = 0; index < std::ssize(lines); ++index) {
            for (const std::string_view number : Strings::Split(lines[index], ',')) {
                const char* problem = index == 0 ? "there is no army level \"{0}\""
                                                 : "there is no kind of soldier \"{0}\"; 0 is an empty place";
                // Compares text, not values: " 2" matches a cell "2" after trimming, but "02" does
                // not.
                if (!(index == 0 ? armyLevels : kinds).contains(Strings::Trim(number)))
                    job.problems.Add(file->source, index + 1, Format(problem, number));
                // The army level is only the first number of its line.
                if (index == 0) break;
            }
        }
    }
}

}  // namespace

void CheckLevels(PackJob& job) {
    const std::optional<TableFile> armies = TableFile::Read(job, *Cfg::H::CTypeName::Find("ArmyCfg"));
    // With an empty table, each army level in the files would be reported as unknown.
    if (armies && !armies->Lines().empty()) CheckNumbers(job, *armies);

    const std::string areaFile = Strings::ToLower(ArmyFormationUtils::CSV_FILE_PATH);
    const std::string levelFiles = Strings::ToLower(GameLevelUtils::kPathStem);

    for (const PackedAsset* asset : job.assets.All()) {
        const std::string path = Strings::ToLower(asset->path);
        std::string failure;
        if (path.starts_with(areaFile)) failure = ArmyFormationUtils::ParseAreas(DecodeText(asset->make())).Error();
        if (path.starts_with(levelFiles)) {
            const auto rows = GameLevelUtils::ParseLevelText(DecodeText(asset->make()));
            // The leading "1:" gives this message the form that the code below expects, a line
            // number before a colon.
            failure = rows && !GameLevelUtils::HasSoldiers(*rows) ? "1: the level has no soldiers" : rows.Error();
        }
        if (failure.empty()) continue;

        const size_t colon = failure.find(':');
        job.problems.Add(asset->source, std::stoi(failure), Strings::Trim(std::string_view(failure).substr(colon + 1)));
    }
}

}  // namespace Packer
