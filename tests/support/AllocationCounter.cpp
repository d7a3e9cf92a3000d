#include "tests/support/AllocationCounter.h"

#include <cstdlib>
#include <new>

namespace {

thread_local size_t allocations = 0;

}  // namespace

#ifdef __SANITIZE_ADDRESS__

// The sanitizer has its own operators and calls this function for each allocation.
extern "C" void __sanitizer_malloc_hook(const volatile void*, size_t) { ++allocations; }

#else

void* operator new(size_t size) {
    ++allocations;
    if (void* memory = std::malloc(size ? size : 1)) return memory;
    throw std::bad_alloc();
}

void operator delete(void* memory) noexcept { std::free(memory); }
void operator delete(void* memory, size_t) noexcept { std::free(memory); }

#endif

size_t AllocationCounter::Total() { return allocations; }
