// Lets libFuzzer follow code that g++ compiled. That reports each block it enters by a call, which the linker sends
// here (--wrap), and the fuzzer reads whatever counters lie in the section below.

#include <cstdint>

namespace {

constexpr uintptr_t kCounterCount = 1 << 17;

[[gnu::used, gnu::section("__libfuzzer_extra_counters")]] uint8_t counters[kCounterCount];

}  // namespace

extern "C" {

[[gnu::no_sanitize_address]] void __wrap___sanitizer_cov_trace_pc() {
    ++counters[reinterpret_cast<uintptr_t>(__builtin_return_address(0)) / 4 % kCounterCount];
}

// Only g++ reports comparisons of fractions; the fuzzer has no use for them.
void __sanitizer_cov_trace_cmpf(float, float) {}
void __sanitizer_cov_trace_cmpd(double, double) {}
}
