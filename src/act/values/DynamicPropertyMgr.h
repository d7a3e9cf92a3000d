#pragma once

#include <string_view>

namespace Qelt {
class ActData;
}

namespace Qelt::Act {

class ActSet;

class DynamicPropertyMgr {
public:
    /// "@" formulas are not supported. Returns `T{}`, intentionally not the default value.
    template <class T>
    static T GetProperty(const ActData& /*actData*/, const ActSet* /*bindAS*/, std::string_view /*formula*/,
                         std::string_view /*ctype*/, const T& /*defaultValue*/) {
        return T{};
    }
};

}  // namespace Qelt::Act
