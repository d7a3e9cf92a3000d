#pragma once

#include <string>

class GameUtils {
public:
    /// The text for an error code of the protocol, in the current language.
    static std::string GetErrorCodeLocalization(int errCode);
};
