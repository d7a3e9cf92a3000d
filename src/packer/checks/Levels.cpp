#include "packer/checks/Levels.h"

#include "base/Strings.h"
#include "base/TextDecoding.h"
#include "battle/armies/ArmyFormationUtils.h"
#include "battle/levels/GameLevelUtils.h"

namespace Packer {

void CheckLevels(PackJob& job) {
    const std::string areaFile = Strings::ToLower(ArmyFormationUtils::CSV_FILE_PATH);
    const std::string levelFiles = Strings::ToLower(GameLevelUtils::kPathStem);

    for (const PackedAsset* asset : job.assets.All()) {
        const std::string path = Strings::ToLower(asset->path);
        std::string failure;
        if (path.starts_with(areaFile)) failure = ArmyFormationUtils::ParseAreas(DecodeText(asset->make())).Error();
        if (path.starts_with(levelFiles)) {
            const auto rows = GameLevelUtils::ParseLevelText(DecodeText(asset->make()));
            failure = rows && !GameLevelUtils::HasSoldiers(*rows) ? "1: the level has no soldiers" : rows.Error();
        }
        if (failure.empty()) continue;

        const size_t colon = failure.find(':');
        job.problems.Add(asset->source, std::stoi(failure), Strings::Trim(std::string_view(failure).substr(colon + 1)));
    }
}

}  // namespace Packer
