#pragma once

#include <cstddef>

/// Counts the calls of `operator new` on this thread since the counter was created.
class AllocationCounter {
public:
    size_t Count() const { return Total() - before_; }

private:
    static size_t Total();

    size_t before_ = Total();
};
