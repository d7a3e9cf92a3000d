#pragma once

#include <cstddef>

/// What this process takes of the device's memory, in bytes.
struct ProcessMemory {
    static ProcessMemory Measure();

    size_t heapUsed = 0;
    size_t heapReserved = 0;
    /// All that is in physical memory now, code and mapped files included.
    size_t resident = 0;
};
