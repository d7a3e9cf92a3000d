#pragma once

#include <cstddef>

/// The memory that this process uses, in bytes.
struct ProcessMemory {
    static ProcessMemory Measure();

    /// Call at the start of the program. Reserves heap memory for the main thread, in large pages if the system
    /// supports them, and keeps freed memory for later allocations. This avoids page faults, which make the start slow.
    static void PrepareHeap();

    size_t heapUsed = 0;
    size_t heapReserved = 0;
    /// The physical memory in use, including code and mapped files.
    size_t resident = 0;
};
