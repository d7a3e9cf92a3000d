#pragma once

#include <string>

class GameUtils {
public:
    /// `errCode` is a number of `cspb::ErrCode`.
    static std::string GetErrorCodeLocalization(int errCode);
};
