#pragma once

#include <string>

/// Logs each fault of the content once, even if it affects hundreds of soldiers.
class ContentFaults {
public:
    static void Report(const std::string& fault);
};
