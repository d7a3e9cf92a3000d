#include "packer/Problems.h"

#include "base/Format.h"
#include "base/Strings.h"

namespace Packer {

void Problems::Add(const std::string& file, int line, std::string_view what) {
    // Errors of the JSON parser and similar readers have no file and begin with "line N: ".
    constexpr std::string_view kLineLead = "line ";
    if (const size_t colon = what.find(": "); what.starts_with(kLineLead) && colon != what.npos) {
        if (const auto named = Strings::ParseNumber<int>(what.substr(0, colon).substr(kLineLead.size()))) {
            return Add(file, *named, what.substr(colon + 2));
        }
    }
    const std::lock_guard lock(mutex_);
    problems_.emplace(file, line, what);
}

std::vector<std::string> Problems::Lines() const {
    const std::lock_guard lock(mutex_);
    std::vector<std::string> lines;
    for (const auto& [file, line, what] : problems_) lines.push_back(Format("{0}:{1}: {2}", file, line, what));
    return lines;
}

}  // namespace Packer
