#pragma once

#include <string>

namespace Zorv {

class ZorvIso639 {
public:
    /// Returns the two-letter code that the services use for a system language. Returns "en" if the services do not
    /// support the language.
    static std::string CodeOf(std::string_view systemLanguage);
};

}  // namespace Zorv
