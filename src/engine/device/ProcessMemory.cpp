#include "engine/device/ProcessMemory.h"

#include <malloc.h>
#include <unistd.h>

#include <fstream>

ProcessMemory ProcessMemory::Measure() {
    size_t allPages = 0;
    size_t residentPages = 0;
    std::ifstream("/proc/self/statm") >> allPages >> residentPages;
    const struct mallinfo2 heap = mallinfo2();
    return {heap.uordblks + heap.hblkhd, heap.arena + heap.hblkhd, residentPages * sysconf(_SC_PAGESIZE)};
}
