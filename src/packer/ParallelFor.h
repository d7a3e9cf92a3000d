#pragma once

#include <functional>

namespace Packer {

/// Calls `work` with each index below `count`, on all cores. If a call throws, rethrows the exception after all threads
/// have finished.
void ParallelFor(size_t count, const std::function<void(size_t)>& work);

}  // namespace Packer
