#include "app/boot/ContentCheck.h"

#include <algorithm>

#include "base/Format.h"
#include "base/Strings.h"
#include "base/TextDecoding.h"
#include "core/resources/bundles/Bundles.h"
#include "core/resources/manifest/Helper.h"
#include "foundation/config/CTypeName.h"
#include "foundation/config/rows/CArmyCfg.h"
#include "game/armies/FormationGameData.h"

namespace {

using Cfg::H::CTypeName;

/// True if the army table has the armies of a new player. Without these armies, saved games cannot be repaired (see
/// `CanRepairRecords`).
bool HasFirstArmies(ByteView file) {
    const std::string text = DecodeText(file);
    return std::ranges::all_of(Game::Data::FormationGameData::DefaultBoard(), [&](int armyId) {
        return armyId == 0 || Strings::Contains(text, Format("\n{0}\t", armyId));
    });
}

Status CheckTable(const CTypeName::Entry& table, const std::string& path, const BundleRequest& request) {
    if (!request.Error().empty()) return Failure{request.Error()};
    const BundleFile::Entry* entry = request.File().Find(path);
    if (!entry) return Failure{"its bundle lacks it"};
    const Result<Bytes> file = BundleFile::Read(*entry);
    if (!file) return Failure{file.Error()};
    if (Status usable = table.table.CheckFile(*file); !usable) return usable;
    const bool isArmyTable = &table.table == &Cfg::C::CArmyCfg::Storage();
    return isArmyTable && !HasFirstArmies(*file) ? Failure{"it lacks a new player's armies"} : Status();
}

}  // namespace

TaskOf<Status> ContentCheck::CheckTables() {
    for (const CTypeName::Entry& table : CTypeName::Tables()) {
        const std::string path = AB::Helper::FixTextAssetExt(table.Path());
        Status usable = Failure{"it is missing"};
        if (const AB::BundleName* location = AB::Bundles::GetBundleName(path, /*fix=*/false)) {
            if (AB::Bundles::IsInternal(location->bundleName)) continue;
            const std::shared_ptr<BundleRequest> request = AB::Bundle::RequestFile(location->bundleName);
            // Do not await a finished request, because `co_await` would still wait for the next frame.
            if (!request->IsDone()) co_await request;
            usable = CheckTable(table, path, *request);
        }
        if (usable) continue;
        // Ignore the error if the table is also missing or not usable in the content that ships with the program.
        const Result<Bytes> shipped = AB::Bundles::ReadShipped(path);
        if (!shipped || !table.table.CheckFile(*shipped)) continue;
        co_return Failure{Format("the table {0} is not usable: {1}", table.name, usable.Error())};
    }
    co_return Status();
}
