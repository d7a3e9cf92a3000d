#pragma once

#include <string>

class PlatformUtils {
public:
    /// What the application's Android side answers; "1.0.0" on other platforms and, with a warning, when it fails.
    static std::string GetOSVersion();
};
