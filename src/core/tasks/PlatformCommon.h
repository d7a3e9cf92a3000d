#pragma once

#include <string>
#include <string_view>

namespace Qelt::Platform {

class Common {
public:
    /// Returns the prefix, a counter that starts at 0 and the local time in ticks, joined by "_".
    static std::string GetUniqueName(std::string_view prefix);
};

}  // namespace Qelt::Platform
