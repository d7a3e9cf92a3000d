#pragma once

#include <string>

class PlatformUtils {
public:
    /// On Android, returns the result of the application's Java function `getVersionName`. On other platforms, or if
    /// the call fails, returns "1.0.0".
    static std::string GetOSVersion();
};
