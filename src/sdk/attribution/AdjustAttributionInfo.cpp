#include "sdk/attribution/AdjustAttributionInfo.h"

#include <array>

#include "base/Strings.h"

namespace Qelt {

namespace {

using Info = AdjustAttributionInfo;

constexpr std::array kLines = {&Info::adid,     &Info::network,    &Info::adgroup,     &Info::campaign,
                               &Info::creative, &Info::clickLabel, &Info::trackerName, &Info::trackerToken};

}  // namespace

bool AdjustAttributionInfo::Merge(const AdjustAttributionInfo& report) {
    const AdjustAttributionInfo before = *this;
    for (const auto field : kLines) {
        if (!(report.*field).empty()) this->*field = Strings::ReplaceAll(report.*field, "\n", " ");
    }
    return *this != before;
}

std::string AdjustAttributionInfo::ToLines() const {
    std::string text;
    for (const auto field : kLines) text += this->*field + '\n';
    return text;
}

void AdjustAttributionInfo::ReadLines(std::string_view text) {
    const std::vector<std::string_view> lines = Strings::Split(text, '\n');
    if (lines.size() < kLines.size()) return;
    for (size_t index = 0; index < kLines.size(); ++index) this->*kLines[index] = lines[index];
}

}  // namespace Qelt
