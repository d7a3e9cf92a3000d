#pragma once

#include <string>
#include <string_view>

namespace Qelt::Platform {

class Common {
public:
    /// The prefix, a running number from 0 and the local time in ticks, joined by "_".
    static std::string GetUniqueName(std::string_view prefix);
};

}  // namespace Qelt::Platform
