#pragma once

#include <string>

class PlatformUtils {
public:
    /// Returns the version from the application's Android code. Returns "1.0.0" on other platforms. If the call fails,
    /// logs a warning and returns "1.0.0" too.
    static std::string GetOSVersion();
};
