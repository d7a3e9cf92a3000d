#pragma once

#include <functional>

namespace Packer {

/// Calls `work` with every index below `count`, on all cores. The first exception is thrown on once all have ended.
void ParallelFor(size_t count, const std::function<void(size_t)>& work);

}  // namespace Packer
