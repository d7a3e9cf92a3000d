#include <benchmark/benchmark.h>

#include "base/Lines.h"
#include "base/Strings.h"
#include "core/localization/LocalizationMgr.h"
#include "core/resources/bundles/Bundles.h"
#include "core/resources/manifest/Helper.h"
#include "engine/bundles/BundleFile.h"
#include "foundation/config/CTypeName.h"
#include "foundation/config/rows/CArmyCfg.h"
#include "tests/support/ShippedBundles.h"

namespace {

using Cfg::H::CTypeName;

/// Reads the bundle's file, so that neither the table nor the asset cache is filled.
int FirstIdOf(const CTypeName::Entry& table) {
    const std::string path = AB::Helper::FixTextAssetExt(table.Path());
    const std::string bundleName = AB::Bundles::GetBundleName(path, /*fix=*/false)->bundleName;
    const BundleFile bundle = *BundleFile::Open(AB::Helper::GetInternalPath(bundleName));
    const Bytes text = *BundleFile::Read(*bundle.Find(path));
    const std::vector<std::string_view> lines = SplitLines(AsText(text));
    return lines.size() < 2 ? 0 : Cfg::H::CParse::ReadInteger(Strings::Split(lines[1], '\t').front());
}

/// Can run only once, before any other use of a table, because a process loads each table only once.
void AllTablesWithOneRowParsed(benchmark::State& state) {
    LoadShippedBundles();
    const auto tables = CTypeName::Tables();
    std::vector<int> ids;
    for (const CTypeName::Entry& entry : tables) ids.push_back(FirstIdOf(entry));
    for (auto _ : state) {
        for (size_t index = 0; index < tables.size(); ++index) {
            if (Cfg::H::ICfg* row = tables[index].table.Find(ids[index])) row->AfterInitialize();
        }
    }
}

/// Creates the rows that no look-up has requested yet. This also happens only once per process.
void AllRowsOfAllTablesListed(benchmark::State& state) {
    LoadShippedBundles();
    size_t rowCount = 0;
    for (auto _ : state) {
        for (const CTypeName::Entry& entry : CTypeName::Tables()) rowCount += entry.table.Rows().size();
    }
    state.counters["rows"] = static_cast<double>(rowCount);
}

void ValueOfARowById(benchmark::State& state) {
    LoadShippedBundles();
    for (auto _ : state) benchmark::DoNotOptimize(Cfg::C::CArmyCfg::I(101001)->MaxHp());
}

void TextByKey(benchmark::State& state) {
    LoadShippedBundles();
    for (auto _ : state) benchmark::DoNotOptimize(Qelt::Localization::LocalizationMgr::Get("ui_main_btn_battle"));
}

BENCHMARK(AllTablesWithOneRowParsed)->Iterations(1)->Unit(benchmark::kMillisecond);
BENCHMARK(AllRowsOfAllTablesListed)->Iterations(1)->Unit(benchmark::kMillisecond);
BENCHMARK(ValueOfARowById);
BENCHMARK(TextByKey);

}  // namespace
