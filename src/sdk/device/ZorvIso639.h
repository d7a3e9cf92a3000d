#pragma once

#include <string>

namespace Zorv {

class ZorvIso639 {
public:
    /// Returns the services' two-letter code of a system language; "en" if they do not support it.
    static std::string CodeOf(std::string_view systemLanguage);
};

}  // namespace Zorv
