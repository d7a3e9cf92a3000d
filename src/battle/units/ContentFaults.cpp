/*
 * Keeps the text of each reported fault in a set and logs only texts that are new to it.
 */
#include "battle/units/ContentFaults.h"

#include <set>

#include "base/Immortal.h"
#include "base/Log.h"

namespace {

Immortal<std::set<std::string>> gReportedFaults;

}  // namespace

void ContentFaults::Report(const std::string& fault) {
    if (gReportedFaults->insert(fault).second) Log::Error(fault);
}
