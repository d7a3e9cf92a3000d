#pragma once

class ApplicationUtil {
public:
    /// The running platform as a number.
    static int GetOSType();
};
