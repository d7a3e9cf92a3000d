#pragma once

#include <string>

namespace Zorv {

/// The SDK's debug log, written only while the switch "Foundation" is on. Safe on any thread.
class FoundationLogger {
public:
    /// Stands in a line where an identifier, a token or personal data would.
    static constexpr char kWithheld[] = "(withheld)";

    static void Log(const std::string& msg);

    /// The address as a log may show it.
    static std::string WithoutAccessToken(std::string url);
};

}  // namespace Zorv
