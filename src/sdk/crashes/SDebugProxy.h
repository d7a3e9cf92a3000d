#pragma once

#include <exception>
#include <string>

#include "base/Enum.h"
#include "sdk/modules/ProxyBase.h"

namespace Qelt::SDebug {

DESCRIBED_ENUM(Mode, Bugly);

/// The base of the providers that report exceptions.
class Proxy : public ProxyBase<Proxy, Mode> {
public:
    virtual void Init(const std::string& /*appid*/, bool /*debugMode*/) {}
    virtual void ReportException(const std::string& /*errName*/, const std::string& /*errMsg*/,
                                 const std::string& /*errStack*/) {}
    virtual void ReportSystemException(const std::exception& /*e*/, const std::string& /*extraMsg*/) {}

protected:
    using ProxyBase::ProxyBase;
};

}  // namespace Qelt::SDebug
