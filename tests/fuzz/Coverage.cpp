// Lets libFuzzer measure the coverage of code compiled by g++. That code calls a function for each block, which the
// linker redirects here (--wrap). The fuzzer reads the counters in the section below.

#include <cstdint>

namespace {

constexpr uintptr_t kCounterCount = 1 << 17;

[[gnu::used, gnu::section("__libfuzzer_extra_counters")]] uint8_t counters[kCounterCount];

}  // namespace

extern "C" {

[[gnu::no_sanitize_address]] void __wrap___sanitizer_cov_trace_pc() {
    ++counters[reinterpret_cast<uintptr_t>(__builtin_return_address(0)) / 4 % kCounterCount];
}

// Only g++ reports comparisons of floating-point numbers; the fuzzer does not use them.
void __sanitizer_cov_trace_cmpf(float, float) {}
void __sanitizer_cov_trace_cmpd(double, double) {}
}
