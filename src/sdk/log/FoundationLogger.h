#pragma once

#include <string>

namespace Zorv {

/// The debug log of the SDK modules, written only if the switch "Foundation" is on. Thread-safe.
class FoundationLogger {
public:
    /// Replaces identifiers, tokens and personal data in the log.
    static constexpr char kWithheld[] = "(withheld)";

    static void Log(const std::string& msg);

    /// Returns the URL without its access token, for the log.
    static std::string WithoutAccessToken(std::string url);
};

}  // namespace Zorv
