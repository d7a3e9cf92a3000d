/*
 * Checks the limits for formations and levels, 21 rows of 21 values, and that a level without
 * soldiers is reported. The first level stays within the rules and must give no problem.
 */
#include "battle/armies/ArmyFormationUtils.h"
#include "battle/levels/GameLevelUtils.h"
#include "packer/checks/Levels.h"
#include "tests/support/EngineTest.h"
#include "tests/support/battle/BattleRunner.h"

namespace {

using testing::ElementsAre;
using testing::EndsWith;

TEST(LevelChecksTest, ReportsTheLineOfTooLargeFilesAndEmptyLevels) {
    const TemporaryFolder content;
    const std::string level = GameLevelUtils::kPathStem;
    content.Write(ArmyFormationUtils::CSV_FILE_PATH, std::string(21, '\n') + "1");
    content.Write(level + "1.bytes", MixedLevel(441, 1) + "\n0,0\n");
    content.Write(level + "2.bytes", MixedLevel(441, 1) + "\n1");
    content.Write(level + "3.bytes", MixedLevel(442, 1));
    content.Write(level + "4.bytes", "5\n0,0");

    Packer::PackJob job(content / ".cache");
    job.assets.AddFolder(content.Path());
    Packer::CheckLevels(job);
    EXPECT_THAT(job.problems.Lines(), ElementsAre(EndsWith("Formation.bytes:22: more than 21 rows"),
                                                  EndsWith("level2.bytes:23: more than 21 rows"),
                                                  EndsWith("level3.bytes:2: more than 21 values in a row"),
                                                  EndsWith("level4.bytes:1: the level has no soldiers")));
}

}  // namespace
