#pragma once

#include <string>

/// Reports each fault of the content once, even if it affects hundreds of soldiers.
class ContentFaults {
public:
    /// Logs the error, unless the same one was logged before.
    static void Report(const std::string& fault);
};
