#pragma once

class ApplicationUtil {
public:
    /// The current platform as a number of `DevicePlatform`.
    static int GetOSType();
};
