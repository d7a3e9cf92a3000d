#pragma once

#include "sdk/analytics/AnalyticsProxy.h"

namespace Qelt {

/// The base of the providers whose service accepts only texts. Converts numbers to texts.
class TextValueProxy : public Analytics::Proxy {
public:
    using Proxy::TraceEvent;
    void TraceEvent(const std::string& name, const std::string& parameter, int32_t value) override;
    void TraceEvent(const std::string& name, const std::string& parameter, int64_t value) override;
    void TraceEvent(const std::string& name, const std::string& parameter, double value) override;

protected:
    using Proxy::Proxy;
};

}  // namespace Qelt
