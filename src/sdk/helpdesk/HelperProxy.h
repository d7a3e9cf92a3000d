#pragma once

#include <optional>
#include <string>

#include "base/Json.h"
#include "sdk/modules/ProxyBase.h"

namespace Qelt::Helper {

enum class Mode { Helpshift };

/// The base of help desk providers.
class Proxy : public ProxyBase<Proxy, Mode> {
public:
    using Config = std::optional<Json::Members>;

    virtual void Init(const std::string& /*appkey*/, const std::string& /*domainName*/, const std::string& /*appid*/,
                      const Config& /*config*/, bool /*debugMode*/) {}
    virtual void Login(const std::string& /*userID*/, const std::string& /*userName*/,
                       const std::string& /*userEmail*/) {}
    virtual void Logout() {}
    virtual void ShowFAQSection(const std::string& /*sectionPublishId*/, const Config& /*config*/) {}
    virtual void ShowSingleFAQ(const std::string& /*questionPublishId*/, const Config& /*config*/) {}
    virtual void ShowFAQs(const Config& /*config*/) {}
    virtual void ShowConversation(const Config& /*config*/) {}
    virtual void SetSDKLanguage(const std::string& /*locale*/) {}

protected:
    using ProxyBase::ProxyBase;
};

}  // namespace Qelt::Helper
