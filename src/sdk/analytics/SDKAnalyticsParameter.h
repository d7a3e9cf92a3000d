#pragma once

#include <cstdint>
#include <string>
#include <utility>
#include <vector>

namespace Qelt {

/// A parameter of an event. `VType` selects the value. Providers ignore parameters with an unknown type.
struct SDKAnalyticsParameter {
    static constexpr int P_TYPE_I = 1;
    static constexpr int P_TYPE_L = 2;
    static constexpr int P_TYPE_D = 3;
    static constexpr int P_TYPE_S = 4;

    int VType = P_TYPE_I;
    std::string ParameterName;
    int32_t ValueI = 0;
    int64_t ValueL = 0;
    double ValueD = 0;
    std::string ValueS;
};

/// Pairs of name and value, for services that accept only texts.
using TextParameters = std::vector<std::pair<std::string, std::string>>;

TextParameters AsTextParameters(const std::vector<SDKAnalyticsParameter>& parameters);

}  // namespace Qelt
