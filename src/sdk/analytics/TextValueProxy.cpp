#include "sdk/analytics/TextValueProxy.h"

#include "base/Format.h"

namespace Qelt {

void TextValueProxy::TraceEvent(const std::string& name, const std::string& parameter, int32_t value) {
    TraceEvent(name, parameter, ToText(value));
}

void TextValueProxy::TraceEvent(const std::string& name, const std::string& parameter, int64_t value) {
    TraceEvent(name, parameter, ToText(value));
}

void TextValueProxy::TraceEvent(const std::string& name, const std::string& parameter, double value) {
    TraceEvent(name, parameter, ToText(value));
}

}  // namespace Qelt
