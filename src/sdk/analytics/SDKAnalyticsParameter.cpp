/*
 * Converts typed event parameters to pairs of name and text for services that take only text.
 */
#include "sdk/analytics/SDKAnalyticsParameter.h"

#include "base/Format.h"

namespace Qelt {

TextParameters AsTextParameters(const std::vector<SDKAnalyticsParameter>& parameters) {
    TextParameters texts;
    for (const auto& [type, name, valueI, valueL, valueD, valueS] : parameters) {
        // Only the value that the type selects is converted, so an entry of `P_TYPE_L` ignores its
        // `valueI`. Entries with a type not listed here are left out.
        switch (type) {
            case SDKAnalyticsParameter::P_TYPE_I: texts.emplace_back(name, ToText(valueI)); break;
            case SDKAnalyticsParameter::P_TYPE_L: texts.emplace_back(name, ToText(valueL)); break;
            case SDKAnalyticsParameter::P_TYPE_D: texts.emplace_back(name, ToText(valueD)); break;
            case SDKAnalyticsParameter::P_TYPE_S: texts.emplace_back(name, valueS); break;
        }
    }
    return texts;
}

}  // namespace Qelt
