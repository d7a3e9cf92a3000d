/*
 * Formats the same label of two numbers with Format and with snprintf, so that the second time is
 * a baseline for the first.
 */
#include <benchmark/benchmark.h>

#include <cstdio>

#include "base/Format.h"

namespace {

void FormatALabel(benchmark::State& state) {
    for (auto _ : state) benchmark::DoNotOptimize(Format("{0:F2}m/{1:F2}m", 1.5f, 3.25f));
}
BENCHMARK(FormatALabel);

void FormatALabelWithPrintf(benchmark::State& state) {
    char label[32];
    for (auto _ : state) benchmark::DoNotOptimize(std::snprintf(label, sizeof label, "%.2fm/%.2fm", 1.5, 3.25));
}
BENCHMARK(FormatALabelWithPrintf);

}  // namespace
