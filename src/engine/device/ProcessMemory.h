#pragma once

#include <cstddef>

/// What this process takes of the device's memory, in bytes.
struct ProcessMemory {
    static ProcessMemory Measure();

    /// For the start of the program: the main thread's heap gets large pages where the system has them, and keeps what
    /// is freed. Touching fresh small pages for pictures otherwise takes longer than all the rest of the start.
    static void PrepareHeap();

    size_t heapUsed = 0;
    size_t heapReserved = 0;
    /// All that is in physical memory now, code and mapped files included.
    size_t resident = 0;
};
