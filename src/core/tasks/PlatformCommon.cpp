/*
 * Builds names that stay distinct within a process, since each call takes a new value from one
 * atomic counter.
 */
#include "core/tasks/PlatformCommon.h"

#include <atomic>

#include "base/Format.h"
#include "engine/loop/Time.h"

namespace Qelt::Platform {

std::string Common::GetUniqueName(std::string_view prefix) {
    static std::atomic<int64_t> endfix = 0;
    return Format("{0}_{1}_{2}", prefix, endfix++, Time::LocalTicks());
}

}  // namespace Qelt::Platform
