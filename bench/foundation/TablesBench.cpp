#include <benchmark/benchmark.h>

#include "core/localization/LocalizationMgr.h"
#include "foundation/config/CTypeName.h"
#include "foundation/config/rows/CArmyCfg.h"
#include "tests/support/ShippedBundles.h"

namespace {

using Cfg::H::CTypeName;

/// A table is loaded once in a process, so this can run only once, and before any other use of a table.
void AllTablesWithOneRowParsed(benchmark::State& state) {
    LoadShippedBundles();
    size_t rowCount = 0;
    for (auto _ : state) {
        for (const CTypeName::Entry& entry : CTypeName::Tables()) {
            const auto& rows = entry.table.Rows();
            if (!rows.empty()) rows.front()->AfterInitialize();
            rowCount += rows.size();
        }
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
BENCHMARK(ValueOfARowById);
BENCHMARK(TextByKey);

}  // namespace
