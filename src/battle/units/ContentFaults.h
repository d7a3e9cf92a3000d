#pragma once

#include <string>

/// Reports faults of content that hundreds of soldiers share.
class ContentFaults {
public:
    /// Logs the error, unless the same one was logged before.
    static void Report(const std::string& fault);
};
