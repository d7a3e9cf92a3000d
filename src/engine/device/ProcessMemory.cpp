/*
 * Measures memory through the kernel and glibc's allocator, and tunes that allocator for the
 * start.
 */
#include "engine/device/ProcessMemory.h"

#include <malloc.h>
#include <sys/mman.h>
#include <unistd.h>

#include <fstream>

ProcessMemory ProcessMemory::Measure() {
    size_t allPages = 0;
    size_t residentPages = 0;
    std::ifstream("/proc/self/statm") >> allPages >> residentPages;
    const struct mallinfo2 heap = mallinfo2();
    // Blocks with their own mapping are not part of `arena` or `uordblks`, so `hblkhd` is added to
    // both.
    return {heap.uordblks + heap.hblkhd, heap.arena + heap.hblkhd, residentPages * sysconf(_SC_PAGESIZE)};
}

void ProcessMemory::PrepareHeap() {
    constexpr int kPreparedBytes = 128 << 20;
    constexpr int kOwnMappingFromBytes = 32 << 20;
    mallopt(M_MMAP_THRESHOLD, kOwnMappingFromBytes);
    mallopt(M_TRIM_THRESHOLD, 2 * kPreparedBytes);

    // Makes the next allocation extend the heap by `kPreparedBytes`. Pages that are never used need no physical memory.
    mallopt(M_TOP_PAD, kPreparedBytes);
    char* const oldEnd = static_cast<char*>(sbrk(0));
    // `volatile` keeps the compiler from removing the unused allocation, whose purpose is to move
    // the end of the heap.
    void* volatile growth = malloc(1 << 20);
    free(growth);
    mallopt(M_TOP_PAD, 1 << 20);
    madvise(oldEnd, static_cast<char*>(sbrk(0)) - oldEnd, MADV_HUGEPAGE);
}
