#include "battle/units/ContentFaults.h"

#include <set>

#include "base/Immortal.h"
#include "base/Log.h"

namespace {

struct ReportedFaults {
    std::set<std::string> texts;
};

}  // namespace

void ContentFaults::Report(const std::string& fault) {
    if (Immortal<ReportedFaults>().texts.insert(fault).second) Log::Error(fault);
}
