#pragma once

#include <string>

namespace Zorv {

class ZorvIso639 {
public:
    /// The two letters under which the services know a system language; "en" for one that they do not know.
    static std::string CodeOf(std::string_view systemLanguage);
};

}  // namespace Zorv
